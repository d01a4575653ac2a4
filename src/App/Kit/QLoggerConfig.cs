/*
 * Lays log settings from the back end over the logger's current configuration. The constructor
 * applies the stored lines, and each ConfigUpdatedEvent applies new ones and stores them. Both go
 * through Apply, as does Dispose with an empty text, and Apply swaps the previous set for the new
 * one.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>
/// Lets the back end say what is logged, of one player too. What it said last holds from the next start's first message.
/// </summary>
public sealed class QLoggerConfig : IDisposable, IEventSubscriber<ConfigUpdatedEvent>
{
    private const string ConfigOverridesPlayerPref = "lxo::qloggerconfigs";

    private readonly PreferencesBase _preferences;
    private EventHandle<ConfigUpdatedEvent>? _update;
    /// <summary>
    /// Remembers which lines were added here, so that the next swap removes those and no others.
    /// </summary>
    private Config.LogConfig[] _applied = [];

    public QLoggerConfig(PreferencesBase preferences)
    {
        _preferences = preferences;
        Apply(preferences.GetString(ConfigOverridesPlayerPref));
        GameEventBus.Instance.Subscribe(this, ref _update);
    }

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        var lines = string.Join('\n', eventData.Configuration.QLoggerConfig);
        // Unchanged lines need no work. Lines that fail to load aren't stored, so the next start
        // still gets the last ones that did.
        if (lines == _preferences.GetString(ConfigOverridesPlayerPref) || !Apply(lines))
            return;
        _preferences.SetString(ConfigOverridesPlayerPref, lines);
        _preferences.Save();
    }

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _update);
        Apply("");
    }

    private bool Apply(string lines)
    {
        // Loads before removing anything, so a failure leaves the lines in force untouched.
        var loaded = Config.Load(lines.Split('\n'));
        if (!loaded.IsSuccessful)
        {
            Log<QLoggerConfig>.Error("Failed to override config: {0}, continuing to use the last one", loaded.Error);
            return false;
        }
        foreach (var line in _applied)
            Config.Current.RemoveLogConfig(line);
        _applied = loaded.Config.LogConfigs;
        foreach (var line in _applied)
            Config.Current.AddLogConfig(line);
        return true;
    }
}
