/*
 * Loops in Finish until the result is counted, waiting between looks and fetching the result when
 * needed. Update events can end the wait early through LeaveWhenCounted, and a lost connection
 * leads to GameFinishingOffline. Entering, leaving and finding the result each raise _visit, so an
 * async run that still holds an older number stops without changing the state.
 */
using Lexaloo.Common.States;

namespace Lexaloo.Board;

/// <summary>The game is over, and the back end counts it. If it doesn't tell of that by itself, it is asked.</summary>
public sealed class BotGameFinishingState(BotUIStatesCoordinator coordinator, GameboardUIState state)
    : StateHandlerBase<GameboardUIState>
{
    private readonly EventSubscriptions _events = new();
    private int _visit;

    public override GameboardUIState State => state;

    protected override bool OnEnter()
    {
        _visit++;
        if (!coordinator.Tools.IsOnline.Value)
        {
            ChangeState(GameboardUIState.GameFinishingOffline);
            return false;
        }
        _events.Add<GamesUpdatedEvent>(LeaveWhenCounted);
        _events.Add<ChallengesUpdatedEvent>(LeaveWhenCounted);
        coordinator.Tools.IsOnline.Changed += OnConnectionChanged;
        coordinator.ChooseThinkingTime();
        Finish(_visit).DoNotAwait(Log<BotGameFinishingState>.Instance);
        return true;
    }

    protected override void OnExit()
    {
        _visit++;
        _events.End();
        coordinator.Tools.IsOnline.Changed -= OnConnectionChanged;
        base.OnExit();
    }

    private async Task Finish(int visit)
    {
        for (var look = 0; visit == _visit; look++)
        {
            if (look > 0 && !coordinator.IsResultCounted())
                coordinator.OnResultMissing(look);
            // With a line and LooksBeforeFetch at 3, looks 0 to 2 only wait, look 3 fetches, and
            // later ones wait again. Without a line each look fetches until the result is counted.
            if (
                !coordinator.IsResultCounted() && (look == coordinator.LooksBeforeFetch || !coordinator.Tools.HasLine())
            )
            {
                await coordinator.SendMoves();
                await coordinator.FetchResult();
                // It may have been told of meanwhile.
                if (visit != _visit)
                    return;
            }
            LeaveWhenCounted();
            // LeaveWhenCounted has raised _visit if the result was there, so the loop then ends
            // without another wait.
            if (visit == _visit)
                await coordinator.WaitForResult();
        }
    }

    private void LeaveWhenCounted()
    {
        if (coordinator.IsResultCounted())
            Leave(++_visit).DoNotAwait(Log<BotGameFinishingState>.Instance);
    }

    /// <summary>
    /// Events end first, so that a further update can't start a second departure while the next
    /// state is being found.
    /// </summary>
    private async Task Leave(int visit)
    {
        _events.End();
        var next = await coordinator.FindStateAfterResult();
        if (visit == _visit)
            ChangeState(next);
    }

    private void OnConnectionChanged(object? sender, EventArgs? e)
    {
        if (!coordinator.Tools.IsOnline.Value)
            ChangeState(GameboardUIState.GameFinishingOffline);
    }
}
