using System.Diagnostics.CodeAnalysis;

namespace Brisko.Core.QLogger;

/// <summary>
/// Decides which loggers write which levels to which appenders. Its entries apply in order: a later one overrides an
/// earlier one for the appenders that it names.
/// </summary>
public sealed partial class Config
{
    /// <summary>Guards the registry, the current configuration, the player and the entries of every configuration.</summary>
    internal static readonly Lock Sync = new();

    private static Config? _currentConfig;
    private static string? _playerId;

    private readonly List<LogConfig> _logConfigs;

    public Config(IEnumerable<LogConfig> logConfigs) => _logConfigs = [.. logConfigs];

    /// <summary>Tells loggers to find out again where they write.</summary>
    public static event Action? OnConfigChanged;

    /// <summary>Null puts back the default, by which everybody writes to the console from <see cref="LogLevel.Info"/> on.</summary>
    [AllowNull]
    public static Config Current
    {
        get
        {
            lock (Sync)
            {
                if (_currentConfig == null)
                {
                    _currentConfig = new Config([
                        new LogConfig(true, LogLevel.Info, ".*", [DefaultAppenderName], null, safeMode: true),
                    ]);
                    RegisterDefaultAppender();
                }
                return _currentConfig;
            }
        }
        set
        {
            lock (Sync)
            {
                _currentConfig = value;
                if (Registry.Count == 0)
                    RegisterDefaultAppender();
            }
            RaiseConfigChanged();
        }
    }

    /// <summary>The player whose entries apply.</summary>
    public static string? PlayerId
    {
        get => _playerId;
        set => SetPlayerId(value);
    }

    /// <summary>A copy of the entries.</summary>
    public LogConfig[] LogConfigs
    {
        get
        {
            lock (Sync)
                return [.. _logConfigs];
        }
    }

    /// <summary>
    /// Reads one entry a line, cut into fields by the line's first character: "enable" or "disable", the level, the
    /// pattern of logger names, the appenders and on demand the players, both separated by commas. Lines without all
    /// four fields are left out; a level or pattern that isn't one fails the whole load.
    /// </summary>
    public static LoadConfigResult Load(IEnumerable<string?>? configLines)
    {
        try
        {
            return new LoadConfigResult(new Config((configLines ?? []).Select(LogConfig.Parse).OfType<LogConfig>()));
        }
        catch (Exception e) when (e is ArgumentException or NotSupportedException)
        {
            return new LoadConfigResult(QLoggerLoadError.InvalidFormat);
        }
    }

    public static void SetPlayerId(string? newPlayerId)
    {
        lock (Sync)
            _playerId = newPlayerId;
        RaiseConfigChanged();
    }

    public static void RaiseConfigChanged()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(OnConfigChanged))
        {
            try
            {
                handler();
            }
            catch (Exception)
            {
                // Logging is what changes here, so there is no log to tell.
            }
        }
    }

    /// <returns>False when the configuration has that very entry already.</returns>
    public bool AddLogConfig(LogConfig? logConfig)
    {
        lock (Sync)
        {
            if (logConfig == null || _logConfigs.Contains(logConfig))
                return false;
            _logConfigs.Add(logConfig);
        }
        RaiseConfigChanged();
        return true;
    }

    public bool RemoveLogConfig(LogConfig? logConfig)
    {
        lock (Sync)
        {
            if (logConfig == null || !_logConfigs.Remove(logConfig))
                return false;
        }
        RaiseConfigChanged();
        return true;
    }

    /// <returns>A bit for each index of the registry whose appender gets the logger's messages of that level.</returns>
    public uint GetAppenders(string name, LogLevel level)
    {
        if (string.IsNullOrEmpty(name))
            return 0;

        lock (Sync)
        {
            var mask = 0u;
            foreach (var entry in _logConfigs)
                if (entry.AppliesTo(name, level, _playerId))
                    mask = entry.Enable ? mask | Registered(entry.Appenders) : mask & ~Registered(entry.Appenders);
            return mask;
        }
    }
}
