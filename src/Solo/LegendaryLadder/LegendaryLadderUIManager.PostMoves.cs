using System.Collections;
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// The move that reaches the target is celebrated.
public sealed partial class LegendaryLadderUIManager : IPostMoveFeature
{
    public int PostMovePlace => 50;

    public IEnumerator? ShowAfterMove(GameboardViewModel board) =>
        board is { Game: { IsLegendaryLadder: true } game, Simulation: { } simulation }
        && LegendaryLadderManager.IsTargetReached(simulation)
        && TakeFirst(OncePerGame.TargetReached, game)
            ? CelebrateTarget(simulation)
            : null;

    private IEnumerator CelebrateTarget(GameSimulation simulation)
    {
        LegendaryLadderTaxonomy.TrackTargetScoreReached(simulation);
        var dialog = _dialogs.SpawnDialogWithData<LegendaryLadderTargetReachedViewModel>();
        yield return Wait.Until(() => dialog.IsNullOrClosed());
    }
}
