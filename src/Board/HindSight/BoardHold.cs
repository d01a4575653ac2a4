using Brisko.Schedulers;
using Lexaloo.Game;

namespace Lexaloo.Board;

/// <summary>Keeps a fast opponent's move away while the player looks at something that it would end.</summary>
internal sealed class BoardHold(GameboardManager gameboard, Scheduler scheduler)
{
    private static readonly TimeSpan Time = TimeSpan.FromSeconds(5);

    private ScheduledAction? _end;

    public bool IsEndless
    {
        get;
        set
        {
            field = value;
            Update();
        }
    }

    /// <summary>From now on.</summary>
    public void ForAWhile()
    {
        Cancel();
        var end = new ScheduledAction(scheduler.Elapsed + Time, End);
        _end = end;
        scheduler.Schedule(end);
        Update();
    }

    public void End()
    {
        Cancel();
        Update();
    }

    private void Cancel()
    {
        if (_end is { } end)
            scheduler.Cancel(end);
        _end = null;
    }

    private void Update() => gameboard.IsHeld = IsEndless || _end is not null;
}
