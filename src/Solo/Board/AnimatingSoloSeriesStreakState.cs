using Lexaloo.Common.States;

namespace Lexaloo.Solo;

/// <summary>Some tiles get better for wins in a row. The player sees it before he can touch them.</summary>
public sealed class AnimatingSoloSeriesStreakState(SoloChallengeUIStatesCoordinator coordinator)
    : StateHandlerBase<GameboardUIState>
{
    private int _visit;

    public override GameboardUIState State => GameboardUIState.AnimatingSoloSeriesStreak;

    protected override bool OnEnter()
    {
        Give(++_visit).DoNotAwait(Log<AnimatingSoloSeriesStreakState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        base.OnExit();
    }

    private async Task Give(int visit)
    {
        var rack = coordinator.TileRackUIStateCoordinator;
        await rack.InitialLoadComplete.WhenValueIsTrueAsync();
        await rack.TileRackStable.IsEnabledObservable.WhenValueIsTrueAsync();
        // The opponent's first move may still be on its way.
        await coordinator.Tools.Moves.SendPendingActions((GameModel)coordinator.Simulation.Game);
        if (visit != _visit)
            return;
        coordinator.GiveStreakBoost();
        await rack.TileRackStable.IsEnabledObservable.WhenValueIsTrueAsync();
        if (visit == _visit)
            ChangeState(GameboardUIState.Idle);
    }
}
