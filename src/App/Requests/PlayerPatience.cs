using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// How long a player is held by what he has done, however many requests follow each other. After that each of them ends
/// without an answer, so that he is told so and can go on.
/// </summary>
public sealed class PlayerPatience
{
    private const int Seconds = 15;

    private static readonly TimeSpan Longest = TimeSpan.FromSeconds(10);

    private readonly Task _never = new TaskCompletionSource().Task;

    private TaskCompletionSource _end = new();
    private bool _isHalfOver;
    private int _hold;

    /// <summary>Whether what goes on now was set off by the player, and not by the game itself.</summary>
    public Func<bool> IsHis { private get; set; } = static () => false;

    /// <summary>Ends when he has been held for too long.</summary>
    public Task WhenOver => _end.Task;

    /// <summary>The same for a request. What the game asks by itself has all the time.</summary>
    internal Task WhenRequestOver => IsHis() ? WhenOver : _never;

    /// <summary>Nothing is tried once more then, so that there is time to ask what has become of it.</summary>
    internal bool IsHalfOver => _isHalfOver && IsHis();

    /// <summary>For what is asked for until it comes. Ends with it, or after some seconds, or when he has been held for too long.</summary>
    public Task Await(Task answer) => Task.WhenAny(answer, WhenOver, TaskUtil.Delay(Longest));

    /// <summary>He is held from now on.</summary>
    public void Begin() => EndLater(++_hold).DoNotAwait(Log<PlayerPatience>.Instance);

    /// <summary>He can go on.</summary>
    public void Renew()
    {
        _hold++;
        _isHalfOver = false;
        if (_end.Task.IsCompleted)
            _end = new();
    }

    private async Task EndLater(int hold)
    {
        for (var passed = 1; passed <= Seconds; passed++)
        {
            await TaskUtil.Delay(TimeSpan.FromSeconds(1));
            // While the device sleeps nobody waits: that counts as a second, however long it was.
            await Task.Yield();
            if (hold != _hold)
                return;
            _isHalfOver = passed > Seconds / 2;
        }
        _end.TrySetResult();
    }
}
