using System;

namespace Quellin.Halvex.Core;

/// <summary>Writes messages to the appenders that <see cref="Config"/> determines by its name. Calls for disabled levels take almost no time.</summary>
public sealed partial class Logger
{
    [ThreadStatic] static bool writing;

    readonly uint[] appenders = new uint[Enum.GetValues<LogLevel>().Length];

    public Logger(Type type) : this(type.ToString()) { }

    public Logger(string logName)
    {
        Name = logName;
        ConfigureAppenders();
        Config.OnConfigChanged += ConfigureAppenders;
    }

    public string Name { get; }

    public void Log(LogLevel level, string? message, params object?[] substitutions) => Log(level, null, message, substitutions);
    public void Log(LogLevel level, string? message, Exception? e, params object?[] substitutions) => Log(level, e, message, substitutions);

    public void Log(LogLevel level, Exception? e, string? message, params object?[] substitutions)
    {
        if (GetAppenders(level) != 0) Write(level, e, message, substitutions);
    }

    public void WriteMessageToAppenders(LogLevel level, string name, string logMessage, Exception? e)
    {
        var mask = GetAppenders(level);
        for (var slot = 0; mask != 0; slot++, mask >>= 1)
            if ((mask & 1) != 0)
                Config.GetAppender(slot)?.WriteMessage(level, name, logMessage, e);
    }

    uint GetAppenders(LogLevel level) => (uint)level < appenders.Length ? appenders[(int)level] : 0;

    void ConfigureAppenders()
    {
        foreach (var level in Enum.GetValues<LogLevel>()) appenders[(int)level] = Config.Current.GetAppenders(Name, level);
    }

    // Prevents endless recursion if an argument or an appender writes to the log itself.
    void Write(LogLevel level, Exception? e, string? template, params object?[] args)
    {
        if (writing || string.IsNullOrEmpty(template)) return;
        writing = true;
        try
        {
            var message = Format(template, args, ref e);
            var exception = e;
            MainLoop.Current.Do(() => WriteMessageToAppenders(level, Name, message, exception));
        }
        finally { writing = false; }
    }

    /// <summary>If the last argument is an exception without a placeholder, it becomes the message's exception, or is appended to its text.</summary>
    static string Format(string template, object?[] args, ref Exception? e)
    {
        var suffix = "";
        try
        {
            var texts = new object?[args.Length];
            for (var i = 0; i < args.Length; i++)
            {
                var arg = args[i] is Func<string> lazy ? lazy() : args[i];
                if (arg is Exception found && !template.Contains($"{{{i}}}", StringComparison.Ordinal))
                {
                    if (e != null) suffix += $"\nDetected exception in incorrectly formatted log:\n{found}\n";
                    e ??= found;
                }
                texts[i] = PrintUtil.ConvertToString(arg);
            }
            return StringUtil.Format(template, texts) + suffix;
        }
        catch (Exception) { return template + suffix; } // The template is still useful without its arguments.
    }
}
