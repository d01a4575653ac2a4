/*
 * Steers a board that takes a single word. It adds to the common states of the gameboard a
 * celebration for boards that a scene has brought, which starts from idle and returns to it. When
 * the word has been shown, it calls onMoveShown once, and whoever gave that callback decides where
 * the player goes next.
 */
using Lexaloo.Board;
using Lexaloo.Common.States;

namespace Lexaloo.Goals;

/// <summary>A board of the daily challenge takes one word, and the next one follows.</summary>
/// <param name="takeNewBoards">Whether this is the first of the boards that a scene has brought. It says so once.</param>
public sealed class DailyChallengeUIStatesCoordinator(
    GameboardContext context,
    Action onMoveShown,
    Func<bool> isAdDue,
    Func<bool> takeNewBoards
) : GameboardUIStateCoordinator(context.WithoutGame)
{
    private bool _isMoveShown;

    public override bool ShouldAnimateOpponentMoveOnEnterIdle => false;

    protected override bool IsAdDue => isAdDue();

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        machine.RegisterStateHandler(LeftWithTheBoard(new CelebratingIdleState(this, takeNewBoards)));
        machine.RegisterStateHandler(
            LeftWithTheBoard(
                new GameboardEventState<MoreMovesAnimationCompleted>(
                    GameboardUIState.AnimatingMoreMovesCelebration,
                    GameboardUIState.Idle
                )
            )
        );
        return machine;
    }

    protected override void OnStateChanged(StateChangedEventArgs<GameboardUIState> change)
    {
        // The step from ShowingAd to Idle is the sign that the word is done; other steps are
        // passed over. The flag is set before the call, so a callback that changes the state again
        // doesn't set off a second one.
        if (_isMoveShown || (change.FromState, change.ToState) != (GameboardUIState.ShowingAd, GameboardUIState.Idle))
            return;
        _isMoveShown = true;
        onMoveShown();
    }

    private sealed class CelebratingIdleState(GameboardUIStateCoordinator coordinator, Func<bool> takeNewBoards)
        : IdleState(coordinator)
    {
        /// <summary>
        /// The answer is yes only once. Back in idle after the celebration it is no, and the base
        /// chooses the next state; otherwise the celebration would start over.
        /// </summary>
        protected override GameboardUIState? FindNextState() =>
            takeNewBoards() ? GameboardUIState.AnimatingMoreMovesCelebration : base.FindNextState();
    }
}
