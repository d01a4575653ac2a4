using Lexaloo.Common.States;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>After the player's move there may be an advertisement.</summary>
public class ShowingAdState(GameboardUIStateCoordinator coordinator) : StateHandlerBase<GameboardUIState>
{
    // Who leaves the board meanwhile isn't brought back by the end of an advertisement.
    private int _visit;

    public override GameboardUIState State => GameboardUIState.ShowingAd;

    protected virtual GameboardUIState NextNormalState => GameboardUIState.Idle;

    protected virtual GameboardUIState NextEndOfGameState => GameboardUIState.EndOfGame;

    /// <summary>The mode lets players play on in peace otherwise.</summary>
    protected virtual bool IsAdDue => true;

    protected override bool OnEnter()
    {
        var isOver = coordinator.Simulation.ShouldShowEndOfGameDialog();
        if (
            IsAdDue
            && coordinator.AdsManager is { } ads
            && (!isOver || ads.CanShowAdsOnFinalMove)
            && coordinator.Simulation.LastMoveHistory is { MoveType: var type }
            && !MoveUtils.IsPartialMove(type)
        )
            LeaveAfter(ads.ShowInterstitial(coordinator.Simulation.Game), ++_visit)
                .DoNotAwait(Log<ShowingAdState>.Instance);
        else
            Leave();
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        base.OnExit();
    }

    private async Task LeaveAfter(Task ad, int visit)
    {
        try
        {
            await ad;
        }
        finally
        {
            if (visit == _visit)
                Leave();
        }
    }

    private void Leave() =>
        ChangeState(coordinator.Simulation.ShouldShowEndOfGameDialog() ? NextEndOfGameState : NextNormalState);
}
