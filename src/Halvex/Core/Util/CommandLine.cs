using System;
using System.Diagnostics;
using System.Text;

namespace Quellin.Halvex.Core;

/// <summary>Runs another program and waits for its end. No shell is involved.</summary>
public static class CommandLine
{
    const int MaxArgumentsLength = 1536;

    public static CommandLineResults Run(string command, string arguments) => RunSpecific(command, arguments, showCmdWindow: false);

    public static CommandLineResults RunAndThrowOnError(string command, string arguments)
    {
        var results = Run(command, arguments);
        if (results.ExitCode != 0) throw new InvalidOperationException(results.CombinedOutput);
        if (results.Exception != null) throw results.Exception;
        return results;
    }

    public static CommandLineResults RunSpecific(string command, string arguments, bool showCmdWindow)
    {
        const string tooLong = "Command line argument string is too long!";
        if (!Preconditions.True(arguments.Length <= MaxArgumentsLength, tooLong)) return new(new ArgumentException(tooLong, nameof(arguments)));
        try
        {
            return RunToEnd(new(command, arguments)
            {
                CreateNoWindow = !showCmdWindow,
                RedirectStandardOutput = true,
                RedirectStandardError = true
            });
        }
        catch (Exception e) { return new(e); }
    }

    static CommandLineResults RunToEnd(ProcessStartInfo start)
    {
        var output = new StringBuilder();
        var errors = new StringBuilder();
        var combined = new StringBuilder();
        using var process = new Process { StartInfo = start };
        process.OutputDataReceived += (_, line) => Keep(line.Data, output);
        process.ErrorDataReceived += (_, line) => Keep(line.Data, errors);
#pragma warning disable RS0030 // this class is meant for starting programs, not for opening web pages
        process.Start();
#pragma warning restore RS0030
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        process.WaitForExit();
        return new(process.ExitCode, output.ToString(), errors.ToString(), combined.ToString());

        // Both streams are read on threads of their own.
        void Keep(string? line, StringBuilder stream)
        {
            if (string.IsNullOrEmpty(line)) return;
            stream.AppendLine(line.Trim('\r', '\n'));
            lock (combined) combined.AppendLine(line.Trim('\r', '\n'));
        }
    }
}

public sealed class CommandLineResults(int exitCode, string stdOut, string stdErr, string combinedOutput)
{
    public CommandLineResults(Exception exception) : this(0, "", "", "") => Exception = exception;

    public int ExitCode => exitCode;
    public string StdOut => stdOut;
    public string StdErr => stdErr;

    /// <summary>The lines of both streams in the order of their arrival.</summary>
    public string CombinedOutput => combinedOutput;

    /// <summary>Null if the program was started.</summary>
    public Exception? Exception { get; }
}
