using Brisko.Schedulers;

namespace Lexaloo.Board;

/// <summary>Keeps a fast opponent's move away while the player looks at something that it would end.</summary>
internal sealed class BoardHold(GameboardManager gameboard, Scheduler scheduler)
{
    private ScheduledAction? _end;

    /// <summary>From now on, whatever was said before.</summary>
    public void For(TimeSpan time)
    {
        Cancel();
        var end = new ScheduledAction(scheduler.Elapsed + time, End);
        _end = end;
        scheduler.Schedule(end);
        gameboard.IsHeld = true;
    }

    public void End()
    {
        Cancel();
        gameboard.IsHeld = false;
    }

    private void Cancel()
    {
        if (_end is { } end)
            scheduler.Cancel(end);
        _end = null;
    }
}
