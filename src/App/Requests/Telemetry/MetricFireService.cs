/*
 * Turns count and gauge events into rows and queues them in a Batcher, which hands them to Send in
 * batches. The batcher is paused at first, resumes on a cold launch and pauses again on logout.
 * SendAndEnd posts a batch and tells through endWithRetry whether it should be tried again. The
 * interval between batches comes from the preferences at the start and from each new configuration
 * after that.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>Gathers what requests measure, and hands it to the back end while somebody plays.</summary>
public sealed class MetricFireService
    : HqxClient,
        IDisposable,
        IEventSubscriber<MetricFireCountEvent>,
        IEventSubscriber<MetricFireGaugeEvent>,
        IEventSubscriber<ConfigUpdatedEvent>,
        IEventSubscriber<ColdLaunchEvent>,
        IEventSubscriber<UserLoggedOutEvent>
{
    /// <summary>
    /// Written when a configuration arrives and read in the constructor, so that the next start has
    /// the interval before its configuration comes.
    /// </summary>
    private const string IntervalSecondsPlayerPref = "lxo::metricfirebatchinterval";
    private const int DefaultIntervalSeconds = 15;

    private readonly PreferencesBase _preferences;
    private readonly IEventBus _bus;
    private readonly Batcher<object[]> _batcher;
    /// <summary>
    /// Each handle is filled by Subscribe and handed back to Unsubscribe in Dispose, so a new event
    /// needs its own field and both calls.
    /// </summary>
    private EventHandle<MetricFireCountEvent>? _counted;
    private EventHandle<MetricFireGaugeEvent>? _measured;
    private EventHandle<ConfigUpdatedEvent>? _configured;
    private EventHandle<ColdLaunchEvent>? _launched;
    private EventHandle<UserLoggedOutEvent>? _loggedOut;

    public MetricFireService(IQSRService service, PreferencesBase preferences, IEventBus bus, IHeartBeat heartBeat)
        : base(service)
    {
        (_preferences, _bus) = (preferences, bus);
        var interval = preferences.GetInt(IntervalSecondsPlayerPref, DefaultIntervalSeconds);
        var settings = new BatcherSettings(maxConcurrentBatches: 1, maxBatchSize: 1000, interval: interval);
        _batcher = new Batcher<object[]>(heartBeat, Send, settings);
        _batcher.Pause();
        _batcher.OnJobDropped += static (_, dropped) =>
            Log<MetricFireService>.Warn("Job dropped due to excessive failures {0}", string.Join(' ', dropped.Job));
        // Subscribing comes last because the handlers use the batcher, which must exist and be
        // paused by then.
        bus.Subscribe(this, ref _counted);
        bus.Subscribe(this, ref _measured);
        bus.Subscribe(this, ref _configured);
        bus.Subscribe(this, ref _launched);
        bus.Subscribe(this, ref _loggedOut);
    }

    /// <summary>
    /// A row has no field names, only places: name, kind, value. A count of 5 for a.request becomes
    /// "a.request", "count", 5.
    /// </summary>
    public void OnEvent(MetricFireCountEvent eventData) =>
        _batcher.Add([eventData.MetricName, "count", (float)eventData.Count]);

    public void OnEvent(MetricFireGaugeEvent eventData) =>
        _batcher.Add([eventData.MetricName, "gauge", eventData.Value]);

    public void OnEvent(ConfigUpdatedEvent eventData)
    {
        var seconds = eventData.Configuration.MetricFireBatchIntervalSeconds;
        // Below 1 counts as not configured: the key goes, so that this run and the next start both
        // use 15 seconds. With 30, that is stored and used from now on.
        if (seconds < 1)
            _preferences.DeleteKey(IntervalSecondsPlayerPref);
        else
            _preferences.SetInt(IntervalSecondsPlayerPref, seconds);
        _batcher.IntervalTimeSpan = TimeSpan.FromSeconds(seconds < 1 ? DefaultIntervalSeconds : seconds);
    }

    public void OnEvent(ColdLaunchEvent eventData) => _batcher.Resume();

    /// <summary>
    /// Events are still subscribed to while paused, so metrics go on being added.
    /// </summary>
    public void OnEvent(UserLoggedOutEvent eventData) => _batcher.Pause();

    public void Dispose()
    {
        // Unsubscribing comes first, so that no event adds to a batcher that is disposed.
        _bus.Unsubscribe(ref _counted);
        _bus.Unsubscribe(ref _measured);
        _bus.Unsubscribe(ref _configured);
        _bus.Unsubscribe(ref _launched);
        _bus.Unsubscribe(ref _loggedOut);
        _batcher.Dispose();
    }

    /// <summary>
    /// The batcher's callback returns nothing, so the task is let go here and the outcome travels
    /// through endWithRetry.
    /// </summary>
    private void Send(IReadOnlyList<object[]> metrics, Action<bool> endWithRetry) =>
        SendAndEnd(metrics, endWithRetry).DoNotAwait(Log<MetricFireService>.Instance);

    private async Task SendAndEnd(IReadOnlyList<object[]> metrics, Action<bool> endWithRetry)
    {
        // Stays false unless the answer says otherwise, so an exception asks for a retry just as a
        // refusal does.
        var isSuccessful = false;
        try
        {
            var answer = await Post<object>("metricfire", new { metrics }, with: Quietly);
            isSuccessful = answer.IsSuccessful;
            if (!isSuccessful)
                Log<MetricFireService>.Warn("Failed to send batch with error {0}", answer.ErrorInfo);
        }
        catch (Exception e)
        {
            Log<MetricFireService>.Error(e, "Failed to send batch due to exception");
        }
        // Stands after the catch, so that the batcher hears of the end once, whether the post
        // succeeded, failed or threw.
        endWithRetry(!isSuccessful);
    }
}
