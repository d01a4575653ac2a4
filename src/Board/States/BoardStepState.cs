using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>Something that the board waits for, such as a dialog.</summary>
/// <param name="step">Says what comes next. Nobody listens when the player has left the board meanwhile.</param>
public sealed class BoardStepState(GameboardUIState state, Func<Task<GameboardUIState>> step)
    : StateHandlerBase<GameboardUIState>
{
    private int _visit;

    public override GameboardUIState State => state;

    protected override bool OnEnter()
    {
        Run(++_visit).DoNotAwait(Log<BoardStepState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        base.OnExit();
    }

    private async Task Run(int visit)
    {
        var next = await step();
        if (visit == _visit)
            ChangeState(next);
    }
}
