/*
 * Carries tuning values from the back end over to the next start by way of the preferences.
 * OnEvent replaces the stored values whenever a new configuration arrives, and the ApplyTo
 * overloads lay them over the settings that the kit is to be made with. The table All ties each
 * key to its lower limit and to the field it comes from; writing and clearing both run through it.
 * A value that isn't stored leaves the usual one in force.
 */
using System.Globalization;
using Brisko.Core.Net;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Brisko.Metrics.Analytics;
using Brisko.Payments.IAP;
using Brisko.Plenk.Services.Track;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>
/// What the back end tunes in the kit. The kit is made before anybody can ask, so the values are kept for the next start.
/// </summary>
public sealed class KitTunables : IDisposable, IEventSubscriber<ConfigUpdatedEvent>
{
    /// <summary>
    /// Writing goes by All and reading by these constants, so a new tunable needs a key, a row in
    /// All and a line in an ApplyTo. Renaming a key orphans what is stored under the old one, as
    /// Clear knows only the keys in All.
    /// </summary>
    private const string ActiveCheckTimeout = "plenk::activeCheckTimeoutSeconds";
    private const string NetworkTimeout = "plenk::networkTimeoutSeconds";
    private const string NetworkRetries = "plenk::networkMaxInternalErrorRetries";

    private const string StorePatience = "plenk::inAppPurchaseStoreInitTimeoutSeconds";

    private const string FrameReportGrowth = "plenk::frameRateLimiterMultiplier";
    private const string FrameReportLimit = "plenk::sendFpsToBackendMaxDeltaSeconds";
    private const string SmoothFrameReport = "plenk::sendFpsToBackendForHighFrameRatesSeconds";
    private const string SlowFrameReport = "plenk::sendFpsToBackendForLowFrameRatesSeconds";
    private const string QueuedEvents = "plenk::trackBatchNormalPriorityMaxQueuedJobs";
    private const string EventsOfBatch = "plenk::trackBatchNormalPriorityMaxBatchSize";
    private const string QueuedUrgentEvents = "plenk::trackBatchHighPriorityMaxQueuedJobs";
    private const string UrgentEventsOfBatch = "plenk::trackBatchHighPriorityMaxBatchSize";

    /// <summary>A slow line is none that is away.</summary>
    private static readonly TimeSpan UsualCheckTimeout = TimeSpan.FromSeconds(30);

    /// <summary>Each with the least that makes sense.</summary>
    private static readonly (string Key, int Least, Func<ConfigModel, float?> Read)[] All =
    [
        (ActiveCheckTimeout, 5, static config => config.ActiveCheckTimeoutSeconds),
        (NetworkTimeout, 5, static config => config.NetworkTimeoutSeconds),
        (NetworkRetries, 0, static config => config.NetworkMaxInternalErrorRetries),
        (StorePatience, 1, static config => config.InAppPurchaseStoreInitTimeoutSeconds),
        (FrameReportGrowth, 1, static config => config.FrameRateLimiterMultiplier),
        (FrameReportLimit, 1, static config => config.SendFpsToBackendMaxDeltaSeconds),
        (SmoothFrameReport, 1, static config => config.SendFpsToBackendForHighFrameRatesSeconds),
        (SlowFrameReport, 1, static config => config.SendFpsToBackendForLowFrameRatesSeconds),
        (QueuedEvents, 1, static config => config.TrackBatchNormalPriorityMaxQueuedJobs),
        (EventsOfBatch, 1, static config => config.TrackBatchNormalPriorityMaxBatchSize),
        (QueuedUrgentEvents, 1, static config => config.TrackBatchHighPriorityMaxQueuedJobs),
        (UrgentEventsOfBatch, 1, static config => config.TrackBatchHighPriorityMaxBatchSize),
    ];

    private readonly PreferencesBase _preferences;
    /// <summary>
    /// Filled by Subscribe and needed again by Unsubscribe.
    /// </summary>
    private EventHandle<ConfigUpdatedEvent>? _update;

    public KitTunables(PreferencesBase preferences)
    {
        _preferences = preferences;
        // Comes last, so that an event finds the preferences already set.
        GameEventBus.Instance.Subscribe(this, ref _update);
    }

    /// <summary>
    /// The active check falls back on UsualCheckTimeout, not on the value in the given settings as
    /// the other two do. The cast drops a fraction: 2.7 stored retries become 2.
    /// </summary>
    public NetSettings ApplyTo(NetSettings settings) =>
        settings with
        {
            ActiveCheckTimeoutTimeSpan = Seconds(ActiveCheckTimeout, UsualCheckTimeout),
            DefaultTimeoutTimeSpan = Seconds(NetworkTimeout, settings.DefaultTimeoutTimeSpan),
            MaxInternalErrorRetries = (int)Find(NetworkRetries, settings.MaxInternalErrorRetries),
        };

    public InAppPurchaseSettings ApplyTo(InAppPurchaseSettings settings) =>
        settings with
        {
            StoreInitTimeout = Seconds(StorePatience, settings.StoreInitTimeout),
        };

    /// <summary>
    /// The multiplier stays a float, so a stored 1.5 keeps its fraction, unlike the counts that are
    /// cast to int.
    /// </summary>
    public AnalyticsSettings ApplyTo(AnalyticsSettings settings) =>
        settings with
        {
            FrameRateLimiterMultiplier = Find(FrameReportGrowth, settings.FrameRateLimiterMultiplier),
            SendFpsToBackendMaxDeltaTimeSpan = Seconds(FrameReportLimit, settings.SendFpsToBackendMaxDeltaTimeSpan),
            SendFpsToBackendForHighFrameRatesTimeSpan = Seconds(
                SmoothFrameReport,
                settings.SendFpsToBackendForHighFrameRatesTimeSpan
            ),
            SendFpsToBackendForLowFrameRatesTimeSpan = Seconds(
                SlowFrameReport,
                settings.SendFpsToBackendForLowFrameRatesTimeSpan
            ),
        };

    /// <summary>
    /// Makes no copy by way of "with" as the other overloads do: it sets the limits on the two
    /// settings taken from the given object and hands that same object back.
    /// </summary>
    public BatchedTrackSettings ApplyTo(BatchedTrackSettings settings)
    {
        var (normal, high) = (settings.NormalPrioritySettings, settings.HighPrioritySettings);
        normal.MaxQueuedJobs = (int)Find(QueuedEvents, normal.MaxQueuedJobs);
        normal.MaxBatchSize = (int)Find(EventsOfBatch, normal.MaxBatchSize);
        high.MaxQueuedJobs = (int)Find(QueuedUrgentEvents, high.MaxQueuedJobs);
        high.MaxBatchSize = (int)Find(UrgentEventsOfBatch, high.MaxBatchSize);
        return settings;
    }

    /// <summary>Without them all has its usual value.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Clear()
    {
        // Collected before anything is deleted, because the answer depends on what was there.
        var stored = Array.FindAll(All, one => _preferences.HasKey(one.Key));
        foreach (var (key, _, _) in stored)
            _preferences.DeleteKey(key);
        _preferences.Save();
        return stored.Length > 0;
    }

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        // Old values go first, so that one which the back end no longer sends returns to its usual
        // value instead of lingering.
        Clear();
        foreach (var (key, least, read) in All)
        {
            // A field that is null is not stored. Others are raised to their least: a network
            // timeout of 2 is kept as "5", one of 7.5 as "7.5". There is no upper limit.
            if (read(eventData.Configuration) is { } value)
                _preferences.SetString(key, Math.Max(value, least).ToString(CultureInfo.InvariantCulture));
        }
        _preferences.Save();
    }

    /// <summary>
    /// Only ends the subscription; the stored values stay for the next start.
    /// </summary>
    public void Dispose() => GameEventBus.Instance.Unsubscribe(ref _update);

    /// <summary>
    /// The usual value passes through a float as well, so a span with more than about seven
    /// significant digits comes back rounded.
    /// </summary>
    private TimeSpan Seconds(string key, TimeSpan usual) => TimeSpan.FromSeconds(Find(key, (float)usual.TotalSeconds));

    /// <summary>
    /// Text that doesn't parse as a number gives the usual value. Parsing is invariant to match how
    /// OnEvent writes; otherwise "7.5" could be misread where the decimal sign is a comma. Lower
    /// limits are applied on writing, not here.
    /// </summary>
    private float Find(string key, float usual) =>
        StringUtil.TryParseInvariant(_preferences.GetString(key), out float value) ? value : usual;
}
