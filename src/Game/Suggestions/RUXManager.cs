/*
 * Decides whether a returning player is shown the tooltip, by comparing the server's time with the
 * latest visit kept in remote storage. The check runs at login, once the first fetch is complete,
 * and again on warm launches. Logging out or MarkTooltipAsSeen lowers the flag.
 */
using Lexaloo.App;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>Whoever comes back after a long time meets somebody who answers at once.</summary>
public sealed class RUXManager : InjectableBase
{
    private readonly ExvoManager _experiments;
    private readonly MOTDManager _match;
    private readonly RemoteStorageFacade<RemoteStorageModel.ReturningUser> _remote;

    public RUXManager(ExvoManager experiments, MOTDManager match, RemoteStorageManager remoteStorage)
    {
        (_experiments, _match) = (experiments, match);
        _remote = remoteStorage.Facade<RemoteStorageModel.ReturningUser>();
        Init(experiments, match, remoteStorage);
    }

    /// <summary>The player is back, and hasn't been shown yet with whom he can begin.</summary>
    public bool ShouldShowMOTDTooltip { get; private set; }

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.ReturnUserExperience);

    public void MarkTooltipAsSeen() => ShouldShowMOTDTooltip = false;

    protected override async Task DoLogin()
    {
        SessionEvents.Add<WarmLaunchedEvent>(CheckLapsed);
        await _remote.WhenFirstFetchComplete;
        CheckLapsed();
    }

    protected override void DoLogout() => ShouldShowMOTDTooltip = false;

    private void CheckLapsed()
    {
        // A warm launch can come while DoLogin still awaits the fetch. Nothing is lost by leaving
        // here, as DoLogin checks afterwards.
        if (!_remote.WhenFirstFetchComplete.IsCompleted)
            return;
        var visits = _remote.Model.Visits;
        // Read before now is added, or the gap would be 0. An empty set gives 0, which fails the
        // test below, so a first visit shows nothing.
        var (before, now) = (visits.DefaultIfEmpty().Max(), TimeUtils.ServerUnix());
        visits.Add(now);
        visits.RemoveWhere(visit => visit != now);
        // Without the lapse variable the limit is 0, and any earlier visit is enough.
        if (
            before > 0
            && Optimization is { } optimization
            && optimization.IsOn("motd_tooltip_enabled")
            && now - before >= optimization.GetOrDefaultVariable("motd_tooltip_seconds_lapsed", 0)
        )
        {
            ShouldShowMOTDTooltip = true;
            _match.UpdateMOTDToPracticePartner();
        }
    }
}
