using System.Text.RegularExpressions;

namespace Brisko.Core.QLogger;

public sealed partial class Config
{
    /// <summary>
    /// Enables its level and those above, or disables its level and those below, for the loggers whose names match.
    /// Changes of an entry count from the next change of the configuration on.
    /// </summary>
    public sealed class LogConfig
    {
        private const string Everything = ".*";
        private const string Nothing = @"[^\s\S]";

        // Most entries do. To find it out with a pattern takes 2 MB, and already naming one above takes half of that.
        private bool _meansAll;

        /// <param name="playerIds">Restricts the entry to these players, unless it is empty.</param>
        /// <param name="safeMode">Makes an entry that never applies where a bad pattern would throw.</param>
        public LogConfig(
            bool enable,
            LogLevel level,
            string pattern,
            IEnumerable<string> appenders,
            ISet<string>? playerIds = null,
            bool safeMode = false
        )
        {
            try
            {
                _meansAll = pattern == Everything;
                if (!_meansAll)
                    SetPattern(pattern);
                Appenders = Sanitize(appenders);
                Enable = enable;
                Level = level;
                PlayerIds = playerIds;
            }
            catch (Exception e) when (safeMode)
            {
                SetPattern(Nothing);
                Appenders = Sanitize([]);
                LogException(e);
            }
        }

        public bool Enable { get; set; }

        public LogLevel Level { get; set; }

        public Regex? Pattern
        {
            get => _meansAll ? field ??= Compile(Everything) : field;
            set
            {
                field = value;
                _meansAll = false;
            }
        }

        public ISet<string>? PlayerIds { get; set; }

        public IReadOnlySet<string> Appenders { get; }

        public static HashSet<string> Sanitize(IEnumerable<string> appenders) => [.. appenders.Select(Normalise)];

        internal static LogConfig? Parse(string? line)
        {
            if (line is not { Length: > 1 } || line[1..].Split(line[0]) is not { Length: >= 4 } fields)
                return null;
            if (!Enum.TryParse(fields[1], ignoreCase: true, out LogLevel level) || !Enum.IsDefined(level))
                throw new ArgumentException($"There is no log level {fields[1]}.");

            return new LogConfig(
                enable: fields[0].Equals("enable", StringComparison.OrdinalIgnoreCase),
                level,
                fields[2],
                fields[3].Split(','),
                fields.ElementAtOrDefault(4) is { Length: > 0 } players
                    ? players.Split(',', StringSplitOptions.TrimEntries).ToHashSet()
                    : null
            );
        }

        internal bool AppliesTo(string name, LogLevel level, string? playerId) =>
            (PlayerIds is not { Count: > 0 } || (playerId != null && PlayerIds.Contains(playerId)))
            && (Enable ? level >= Level : level <= Level)
            && (_meansAll || Pattern?.IsMatch(name) == true);

        private void SetPattern(string pattern) => Pattern = Compile(pattern);

        // Patterns come from the server too: none may keep a logger searching. A mere name can't, and is made at once.
        private static Regex Compile(string pattern) =>
            new(
                pattern,
                pattern.All(static c => c == '.' || char.IsLetterOrDigit(c))
                    ? RegexOptions.None
                    : RegexOptions.NonBacktracking
            );

        private static void LogException(Exception e) =>
            (CreateEngineConsoleAppenderIfAvailable() ?? new ConsoleAppender()).WriteMessage(
                LogLevel.Error,
                typeof(Config).FullName!,
                $"Error while creating LogConfig instance: {e.Message} Default empty log config was created.",
                null
            );
    }
}
