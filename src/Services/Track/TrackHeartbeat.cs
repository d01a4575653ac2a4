/*
 * Counts the logged events that carry a call tag, by kind, and on each tick of its scheduler logs
 * the counts as one "count" event through the same service. The constructor subscribes to the
 * service's events and Dispose unsubscribes. Count fills the array that Report reads and clears,
 * while NoticeEnd stops the ticks after ten failed batches in a row and starts them again upon a
 * success.
 */
using System.Globalization;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Track;

/// <summary>
/// Tells once a minute how many events of each older kind there were, by which losses on the way show. One player in a
/// thousand does.
/// </summary>
public sealed class TrackHeartbeat : IDisposable
{
    private const int SampleRate = 1000;
    private const int MostFailures = 10;

    /// <summary>A kind's place is its number.</summary>
    private static readonly string[] Kinds =
    [
        "unknown",
        "appFriend",
        "associate",
        "auth",
        "count",
        "countDetail",
        "demographic",
        "economy",
        "encryptAssociate",
        "goodsPurchase",
        "goodsUse",
        "install",
        "installSendKey",
        "language",
        "level",
        "message",
        "messageClick",
        "messageClickSendKey",
        "messageSendKey",
        "milestone",
        "numFriends",
        "payment",
        "perf",
        "preInstall",
        "preinstallSendkey",
        "session",
        "social",
        "socialNetworkTransition",
        "uninstall",
        "userAgent",
        "versionTracker",
        "visit",
        "visitSendKey",
    ];

    private readonly BatchedTrackService _service;
    private readonly ServiceClientBase _serviceClient;
    private readonly string _appId;
    private readonly PeriodicJobScheduler _schedule;
    private readonly int[] _counts = new int[Kinds.Length];
    private long _reports;
    private int _failures;

    internal TrackHeartbeat(
        BatchedTrackService service,
        IHeartBeat heartBeat,
        ServiceClientBase serviceClient,
        string appId,
        TimeSpan interval
    )
    {
        (_service, _serviceClient, _appId) = (service, serviceClient, appId);
        _schedule = new PeriodicJobScheduler(heartBeat, new PeriodicJobSchedulerSettings { Interval = interval });
        _schedule.OnUpdate += (_, _) => Report();
        _schedule.Start(interval);
        service.EventLogged += Count;
        service.BatchEnded += NoticeEnd;
    }

    public void Dispose()
    {
        _schedule.Dispose();
        _service.EventLogged -= Count;
        _service.BatchEnded -= NoticeEnd;
    }

    /// <summary>
    /// IndexOf gives -1 for a name that isn't in the list, and Max turns that into 0, the place of
    /// "unknown". A "count" event raises place 4. Reordering the list would change the numbers that
    /// the report sends.
    /// </summary>
    private void Count(TrackEvent trackEvent)
    {
        if (trackEvent.CallTag != null)
            _counts[Math.Max(Array.IndexOf(Kinds, trackEvent.EventName), 0)]++;
    }

    private void Report()
    {
        var sum = _counts.Sum();
        var all = string.Join(';', _counts.Select(static (count, kind) => $"{kind}:{count}"));
        // Cleared before the check below, so counts gathered without a session aren't carried into
        // a later report, and whatever is counted during LogCount belongs to the next one.
        Array.Clear(_counts);
        // Player 5000 reports, because 5000 % 1000 is 0; player 5001 doesn't.
        if (_serviceClient.Session is not { HasPlayerId: true } session || session.PlayerId.Value % SampleRate != 0)
            return;
        // Family numbers the reports of this instance from 0, and genus lists all kinds, zeros
        // too, as in "0:0;1:2".
        _service.LogCount(
            StandardEvent.PlenkLanguage,
            sum,
            new Taxonomy(
                "MobilePLENKHeartbeatV1.0",
                Clazz: _serviceClient.Settings.BriskoAppId,
                Family: (_reports++).ToString(CultureInfo.InvariantCulture),
                Genus: all
            ),
            _service.ColdAppLoadId.ToString(CultureInfo.InvariantCulture),
            overrideAppId: _appId,
            tag: TrackCallTag.HeartbeatStat
        );
    }

    /// <summary>Pauses while nothing arrives.</summary>
    private void NoticeEnd(bool isSuccessful)
    {
        // One success resets the row: nine failures, a success and another failure make 1, not 10.
        _failures = isSuccessful ? 0 : _failures + 1;
        if (isSuccessful)
            _schedule.Start();
        else if (_failures >= MostFailures)
            _schedule.Stop();
    }
}
