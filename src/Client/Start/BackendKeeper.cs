using Brisko.Core.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Client;

/// <summary>Sees to it that the back end runs, and knows what keeps it from doing so.</summary>
/// <param name="find">Looks for the back end and starts it if need be; told whether it is the first time.</param>
/// <param name="whenEnded">Ends with the one that this game has started.</param>
internal sealed class BackendKeeper(Func<bool, Task<BackendProblem>> find, Func<Task>? whenEnded = null) : IDisposable
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(1);

    /// <summary>One that was killed is back within a second, unless something is wrong.</summary>
    private static readonly TimeSpan LongestReturn = TimeSpan.FromSeconds(3);

    private readonly Observable<BackendProblem> _problem = new(BackendProblem.Starting);
    private NetStatusBase? _connection;
    private Task _search = Task.CompletedTask;
    private volatile bool _isFound;

    /// <summary>Ends with the first look after it has gone, or when that takes too long.</summary>
    private volatile Task _return = Task.CompletedTask;
    private TaskCompletionSource _look = new();
    private bool _isDisposed;

    /// <summary>Each time the back end is found, another watch takes the place of the last.</summary>
    private int _watch;

    /// <summary>None while all is well. Nothing is known of one that starts.</summary>
    public IReadOnlyObservable<BackendProblem> Problem => _problem;

    /// <summary>Whether the one at its address has proved that it is the right one, and hasn't ended since.</summary>
    public bool IsFound => _isFound;

    /// <summary>
    /// The same for who wants something of it. After it has ended he waits for a moment, in which it probably comes back.
    /// </summary>
    public async Task<bool> WhenFound()
    {
        if (!_isFound)
            await _return;
        return _isFound;
    }

    public void Begin() => _search = Search(isFirst: true);

    /// <summary>Looks again whenever the connection is lost, and has it checked at once when the back end is there.</summary>
    public void Watch(NetStatusBase connection)
    {
        _connection = connection;
        connection.StatusChanged += SearchWhenOffline;
        if (_search.IsCompleted)
            connection.StartPeriodicCheck();
    }

    public void Dispose()
    {
        _isDisposed = true;
        _connection?.StatusChanged -= SearchWhenOffline;
    }

    private void SearchWhenOffline(object? sender, EventArgs e)
    {
        if (!_search.IsCompleted || _connection is not { IsOnline: false })
            return;
        SearchAgain().DoNotAwait(Log<BackendKeeper>.Instance);
    }

    /// <summary>Before the player notices that it was killed.</summary>
    private async Task SearchWhenEnded(Task ended)
    {
        var watch = ++_watch;
        await ended;
        if (watch != _watch)
            return;
        var last = _search;
        await last;
        if (last != _search || _isDisposed)
            return;
        await SearchAgain();
        // The dead one may have taken moves along.
        GameEventBus.Instance.Dispatch(new UpdateGamesOnPushNotificationReceivedEvent());
    }

    private Task SearchAgain()
    {
        _look = new(TaskCreationOptions.RunContinuationsAsynchronously);
        _return = Task.WhenAny(_look.Task, TaskUtil.Delay(LongestReturn));
        _isFound = false;
        return _search = Search(isFirst: false);
    }

    /// <summary>On another thread: who waits there for the back end needn't wait for the next frame.</summary>
    private async Task<BackendProblem> Look(bool isFirst)
    {
        var problem = await find(isFirst);
        _isFound = problem == BackendProblem.None;
        _look.TrySetResult();
        return problem;
    }

    private async Task Search(bool isFirst)
    {
        while (!_isDisposed)
        {
            // The game starts meanwhile, or goes on.
            _problem.Value = await Aside.Run(() => Look(isFirst));
            if (_problem.Value == BackendProblem.None)
                break;
            isFirst = false;
            await TaskUtil.Delay(Pause);
        }
        if (_isDisposed)
            return;
        if (whenEnded != null)
            SearchWhenEnded(whenEnded()).DoNotAwait(Log<BackendKeeper>.Instance);
        _connection?.StopPeriodicCheck();
        _connection?.StartPeriodicCheck();
    }
}
