using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Quellin.Halvex.Core;

public sealed partial class Config
{
    /// <summary>A rule that enables appenders from a level upwards, or disables them from it downwards, for loggers whose name matches a pattern.</summary>
    public sealed class LogConfig
    {
        const string Nothing = @"[^\s\S]";

        /// <param name="playerIds">Only for these players; for all if it is empty.</param>
        /// <param name="safeMode">An invalid pattern creates a rule without effect instead of throwing.</param>
        public LogConfig(bool enable, LogLevel level, string pattern, HashSet<string> appenders, HashSet<string>? playerIds, bool safeMode)
        {
            try
            {
                Pattern = new(pattern); // first, so that nothing is enabled if it is invalid
                Enable = enable;
                Level = level;
                Appenders = appenders;
                PlayerIds = playerIds;
            }
            catch (ArgumentException e) when (safeMode)
            {
                Pattern = new(Nothing);
                Appenders = [];
                PlayerIds = [];
                Console.Error.WriteLine($"Error while creating LogConfig instance: {e.Message} Default empty log config was created.");
            }
        }

        public bool Enable { get; set; }
        public LogLevel Level { get; set; }
        public Regex Pattern { get; set; }
        public HashSet<string> Appenders { get; set; }
        public HashSet<string>? PlayerIds { get; set; }

        /// <summary>
        /// A line begins with a separator of its own choice: <c>|enable|Info|.*|console</c>, or <c>|disable|Warn|Track|console,file|p1,p2</c>
        /// for these players only. Null if the line has too few parts.
        /// </summary>
        internal static LogConfig? Parse(string? line)
        {
            if (line is not { Length: >= 2 } || line[1..].Split(line[0]) is not { Length: >= 4 } fields) return null;
            return new(fields[0].Equals("enable", StringComparison.OrdinalIgnoreCase), ParseLevel(fields[1]), fields[2],
                List(fields[3].ToLowerInvariant()), fields.Length > 4 ? List(fields[4]) : null, safeMode: false);
        }

        internal bool AppliesTo(string name, LogLevel level, string? playerId) =>
            (PlayerIds is not { Count: > 0 } || playerId != null && PlayerIds.Contains(playerId))
            && (Enable ? level >= Level : level <= Level)
            && Pattern.IsMatch(name);

        static HashSet<string> List(string field) => [.. field.Split(',').Select(item => item.Trim())];

        // Enum.Parse would also accept numbers.
        static LogLevel ParseLevel(string text) =>
            Enum.GetValues<LogLevel>().Cast<LogLevel?>().FirstOrDefault(level => text.Equals(level.ToString(), StringComparison.OrdinalIgnoreCase))
            ?? throw new ArgumentException($"Not a log level: {text}", nameof(text));
    }
}
