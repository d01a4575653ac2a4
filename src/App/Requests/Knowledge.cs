using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Whether something is known that only the back end can say. Before that, nothing of it counts as none: screens ask
/// <see cref="IsAwaited"/>, and whoever can't go on without it waits until the value is true.
/// </summary>
public sealed class Knowledge : Observable<bool>, IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Observable<bool> _isAwaited = new(false);
    private readonly EventSubscriptions _events = new();
    private int _wait;

    public Knowledge(IReadOnlyObservable<bool> isOnline)
    {
        _isOnline = isOnline;
        Changed += Await;
        _isOnline.Changed += Await;
        _events.Add<UserLoggedInEvent>(Await);
        Await();
    }

    /// <summary>
    /// It isn't known, and may be at any moment. Ends with the connection, and after some seconds, in which no answer has come.
    /// </summary>
    public IReadOnlyObservable<bool> IsAwaited => _isAwaited;

    public void Dispose()
    {
        _wait++;
        _isOnline.Changed -= Await;
        _events.End();
    }

    private void Await(object? sender, EventArgs? e) => Await();

    private void Await()
    {
        _wait++;
        _isAwaited.Value = !Value && _isOnline.Value;
        if (_isAwaited.Value)
            GiveUpLater(_wait).DoNotAwait(Log<Knowledge>.Instance);
    }

    private async Task GiveUpLater(int wait)
    {
        await TaskUtil.Delay(Patience);
        if (wait == _wait)
            _isAwaited.Value = false;
    }
}
