using Lexaloo.Board;
using Lexaloo.Common.States;

namespace Lexaloo.Goals;

/// <summary>A board of the daily challenge takes one word, and the next one follows.</summary>
public sealed class DailyChallengeUIStatesCoordinator(GameboardContext context, Action onMoveShown, Func<bool> isAdDue)
    : GameboardUIStateCoordinator(context.WithoutGame)
{
    private bool _isMoveShown;

    public override bool ShouldAnimateOpponentMoveOnEnterIdle => false;

    protected override bool IsAdDue => isAdDue();

    protected override void OnStateChanged(StateChangedEventArgs<GameboardUIState> change)
    {
        if (_isMoveShown || (change.FromState, change.ToState) != (GameboardUIState.ShowingAd, GameboardUIState.Idle))
            return;
        _isMoveShown = true;
        onMoveShown();
    }
}
