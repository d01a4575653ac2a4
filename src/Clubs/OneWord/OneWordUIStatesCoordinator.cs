/*
 * Extends the base board's state machine so that play ends after the word. CreateStateMachine
 * registers a handler for showing ads whose normal and end-of-game exits both lead to
 * OneWordEndOfGame, and a handler for that state, which calls the action given to the constructor.
 */
using Lexaloo.Board;
using Lexaloo.Common.States;
using static Lexaloo.Board.GameboardUIState;

namespace Lexaloo.Clubs;

/// <summary>After its word the board is only left.</summary>
public sealed class OneWordUIStatesCoordinator(GameboardContext context, Action onWordShown)
    : GameboardUIStateCoordinator(context.WithoutGame)
{
    public override bool ShouldAnimateOpponentMoveOnEnterIdle => false;

    protected override StateMachine<GameboardUIState> CreateStateMachine()
    {
        var machine = base.CreateStateMachine();
        // Registered after the base has built its machine, on which both handlers are put.
        machine.RegisterStateHandler(new OneWordShowingAdState(this));
        machine.RegisterStateHandler(LeftWithTheBoard(new OneWordEndOfGameState(onWordShown)));
        return machine;
    }

    private sealed class OneWordShowingAdState(GameboardUIStateCoordinator coordinator) : ShowingAdState(coordinator)
    {
        protected override GameboardUIState NextNormalState => OneWordEndOfGame;

        protected override GameboardUIState NextEndOfGameState => OneWordEndOfGame;
    }

    private sealed class OneWordEndOfGameState(Action onWordShown) : StateHandlerBase<GameboardUIState>
    {
        public override GameboardUIState State => OneWordEndOfGame;

        /// <summary>
        /// Runs the callback on every entry into the state, not just once per coordinator.
        /// </summary>
        protected override bool OnEnter()
        {
            onWordShown();
            return true;
        }
    }
}
