/*
 * Decides after a move whether an advertisement comes, and then leaves for the end of the game or
 * the normal next state. Without an ads manager, or with a reason for none, it leaves within
 * OnEnter; otherwise it stays until the advertisement's task ends. Subclasses redirect it through
 * the two next-state properties.
 */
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

    protected override bool OnEnter()
    {
        if (coordinator.AdsManager is not { } ads)
            Leave();
        else if (FindReasonForNone(ads) is { } reason)
        {
            ads.ReportNoInterstitial(coordinator.Simulation.Game, reason);
            Leave();
        }
        else
            LeaveAfter(ads.ShowInterstitial(coordinator.Simulation.Game), ++_visit)
                .DoNotAwait(Log<ShowingAdState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        base.OnExit();
    }

    /// <summary>
    /// The first reason that fits wins, and null means that an advertisement is shown.
    /// IsInterstitialDue decides when it gives true or false; only its null falls back to the
    /// mode's IsAdDue.
    /// </summary>
    private string? FindReasonForNone(IAdsManager ads) =>
        coordinator.Simulation.ShouldShowEndOfGameDialog() && !ads.CanShowAdsOnFinalMove ? "end_of_game"
        : coordinator.Simulation.LastMoveHistory is not { MoveType: var type } || MoveUtils.IsPartialMove(type)
            ? "partial_move"
        : !(ads.IsInterstitialDue(coordinator.Simulation.Game) ?? coordinator.IsAdDue) ? "ads_throttling"
        : null;

    private async Task LeaveAfter(Task ad, int visit)
    {
        // An advertisement that fails must not hold up the game, so the state is left in either
        // case.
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
