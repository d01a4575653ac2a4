/*
 * Starts a wait of 0.8 seconds on entry and then moves on to EndOfGame, unless the state was left
 * in the meantime.
 */
using Lexaloo.Common.States;

namespace Lexaloo.Solo;

/// <summary>The stars that the player had reached go out, before he reads the result.</summary>
public sealed class AnimatingMasteryBarState(ITaskDelayProvider delays) : StateHandlerBase<GameboardUIState>
{
    private static readonly TimeSpan BarEmpties = TimeSpan.FromSeconds(0.8);

    /// <summary>
    /// Raised on entry and exit, so an outdated wait finds another number: enter 1, leave 2, enter
    /// again 3, and the first wait does nothing.
    /// </summary>
    private int _visit;

    public override GameboardUIState State => GameboardUIState.AnimatingMasteryBar;

    protected override bool OnEnter()
    {
        Wait(++_visit).DoNotAwait(Log<AnimatingMasteryBarState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        base.OnExit();
    }

    private async Task Wait(int visit)
    {
        await delays.Delay(BarEmpties);
        if (visit == _visit)
            ChangeState(GameboardUIState.EndOfGame);
    }
}
