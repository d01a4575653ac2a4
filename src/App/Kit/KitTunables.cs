using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>
/// What the back end tunes in the kit. The kit is made before anybody can ask, so the values are kept for the next start.
/// </summary>
public sealed class KitTunables : IDisposable, IEventSubscriber<ConfigUpdatedEvent>
{
    private const string ActiveCheckTimeout = "plenk::activeCheckTimeoutSeconds";
    private const string NetworkTimeout = "plenk::networkTimeoutSeconds";
    private const string NetworkRetries = "plenk::networkMaxInternalErrorRetries";

    /// <summary>Each with the least that makes sense.</summary>
    private static readonly (string Key, int Least, Func<ConfigModel, int?> Read)[] All =
    [
        (ActiveCheckTimeout, 5, static config => config.ActiveCheckTimeoutSeconds),
        (NetworkTimeout, 5, static config => config.NetworkTimeoutSeconds),
        (NetworkRetries, 0, static config => config.NetworkMaxInternalErrorRetries),
    ];

    private readonly PreferencesBase _preferences;
    private EventHandle<ConfigUpdatedEvent>? _update;

    public KitTunables(PreferencesBase preferences)
    {
        _preferences = preferences;
        GameEventBus.Instance.Subscribe(this, ref _update);
    }

    public NetSettings ApplyTo(NetSettings settings) =>
        settings with
        {
            ActiveCheckTimeoutTimeSpan = Seconds(ActiveCheckTimeout, settings.ActiveCheckTimeoutTimeSpan),
            DefaultTimeoutTimeSpan = Seconds(NetworkTimeout, settings.DefaultTimeoutTimeSpan),
            MaxInternalErrorRetries = _preferences.GetInt(NetworkRetries, settings.MaxInternalErrorRetries),
        };

    /// <summary>Without them all has its usual value.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Clear()
    {
        var stored = Array.FindAll(All, one => _preferences.HasKey(one.Key));
        foreach (var (key, _, _) in stored)
            _preferences.DeleteKey(key);
        _preferences.Save();
        return stored.Length > 0;
    }

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        Clear();
        foreach (var (key, least, read) in All)
        {
            if (read(eventData.Configuration) is { } value)
                _preferences.SetInt(key, Math.Max(value, least));
        }
        _preferences.Save();
    }

    public void Dispose() => GameEventBus.Instance.Unsubscribe(ref _update);

    private TimeSpan Seconds(string key, TimeSpan usual) =>
        _preferences.HasKey(key) ? TimeSpan.FromSeconds(_preferences.GetInt(key)) : usual;
}
