/*
 * Makes a waiting state out of a state, its successor and a toggler, so that the board's entry and
 * resigning differ only in their arguments.
 */
using Lexaloo.Common.Conditions;
using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Waits until nothing is in the way any more.</summary>
public sealed class GameboardBlockedState<TDisabler>(
    GameboardUIState state,
    GameboardUIState nextState,
    MultiToggler<TDisabler> toggler
) : MultiTogglerStateHandler<GameboardUIState, TDisabler>(toggler)
    where TDisabler : struct, Enum
{
    public override GameboardUIState State => state;

    protected override GameboardUIState NextState => nextState;
}
