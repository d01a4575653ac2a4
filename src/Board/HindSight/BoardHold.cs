using Brisko.Schedulers;
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>Keeps a fast opponent's move away while the player looks at something that it would end.</summary>
internal sealed class BoardHold(GameboardManager gameboard, Scheduler scheduler)
{
    private readonly Alarm _end = new(scheduler);

    /// <summary>From now on, whatever was said before.</summary>
    public void For(TimeSpan time)
    {
        _end.Set(time, End);
        gameboard.CanFollow.Disable(FollowDisabler.HindSight);
    }

    public void End()
    {
        _end.Cancel();
        gameboard.CanFollow.Enable(FollowDisabler.HindSight);
    }
}
