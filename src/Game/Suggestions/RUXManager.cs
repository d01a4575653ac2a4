using Lexaloo.App;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>Whoever comes back after a long time meets somebody who answers at once.</summary>
public sealed class RUXManager : InjectableBaseWithModel<RUXManagerModel>
{
    private readonly ExvoManager _experiments;
    private readonly MOTDManager _match;

    public RUXManager(ExvoManager experiments, MOTDManager match)
    {
        (_experiments, _match) = (experiments, match);
        Init(experiments, match);
    }

    /// <summary>The player is back, and hasn't been shown yet with whom he can begin.</summary>
    public bool ShouldShowMOTDTooltip { get; private set; }

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.ReturnUserExperience);

    public void MarkTooltipAsSeen() => ShouldShowMOTDTooltip = false;

    protected override Task DoLogin()
    {
        SessionEvents.Add<WarmLaunchedEvent>(CheckLapsed);
        CheckLapsed();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => ShouldShowMOTDTooltip = false;

    private void CheckLapsed()
    {
        var (before, now) = (Model.LastSeen, TimeUtils.ServerUnix());
        Model.LastSeen = now;
        Save();
        if (
            before > 0
            && Optimization is { } optimization
            && optimization.GetOrDefaultVariable("motd_tooltip_enabled", false)
            && now - before >= optimization.GetOrDefaultVariable("motd_tooltip_seconds_lapsed", 0)
        )
        {
            ShouldShowMOTDTooltip = true;
            _match.UpdateMOTDToPracticePartner();
        }
    }
}
