using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;

namespace Lexaloo.App;

/// <summary>
/// Whether the back end has said something since the login. Before that, nothing of it counts as none: screens ask
/// <see cref="IsAwaited"/>, and whoever can't go on without it waits until the value is true.
/// </summary>
public sealed class Knowledge : IReadOnlyObservable<bool>, IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Func<bool> _isRemembered;
    private readonly RepeatedRequest? _question;
    private readonly EventSubscriptions _events = new();
    private bool _mayCome;
    private bool _isOutdated;
    private int _wait;

    /// <param name="isRemembered">Whether this device still has what was said in an earlier session.</param>
    /// <param name="question">What brings it. Each time when somebody asks, it may come for some seconds.</param>
    public Knowledge(
        IReadOnlyObservable<bool> isOnline,
        Func<bool>? isRemembered = null,
        RepeatedRequest? question = null
    )
    {
        (_isOnline, _isRemembered, _question) = (isOnline, isRemembered ?? (static () => false), question);
        _question?.Asked += AwaitAnew;
        _isOnline.Changed += HandleConnection;
        _events.Add<UserLoggedInEvent>(AwaitAnew);
        Await();
    }

    /// <summary>Also when <see cref="IsAwaited"/> has changed.</summary>
    public event EventHandler<EventArgs?>? Changed;

    public event EventHandler<Observable<bool>.ModifiedEventArgs>? ChangedValue;

    public bool Value
    {
        get;
        set
        {
            if (field == value)
            {
                // Whoever says again that it isn't known is about to ask.
                if (!value)
                    AwaitAnew();
                return;
            }
            field = value;
            _isOutdated &= !value;
            Await();
            Changed?.Invoke(this, null);
            ChangedValue?.Invoke(this, new(!value, value));
        }
    }

    /// <summary>
    /// Nothing is known of it, and may be at any moment. Ends with the connection, and after some seconds in which no answer
    /// has come.
    /// </summary>
    public bool IsAwaited => _mayCome && (_isOutdated || !_isRemembered());

    /// <summary>Ends when it is known, or isn't awaited any longer.</summary>
    public Task WhenNotAwaited()
    {
        if (!IsAwaited)
            return Task.CompletedTask;
        var end = new TaskCompletionSource();
        Changed += HandleChanged;
        return end.Task;

        void HandleChanged(object? sender, EventArgs? e)
        {
            if (IsAwaited)
                return;
            Changed -= HandleChanged;
            end.TrySetResult();
        }
    }

    /// <summary>The player has changed what it depends on. What this device remembers counts only if no answer comes.</summary>
    public void Outdate()
    {
        _isOutdated = true;
        if (Value)
        {
            Value = false;
            return;
        }
        Await();
        Changed?.Invoke(this, null);
    }

    /// <summary>There was an answer, and it doesn't say.</summary>
    public void GiveUp()
    {
        if (!_mayCome)
            return;
        _mayCome = false;
        Changed?.Invoke(this, null);
    }

    public void Dispose()
    {
        _wait++;
        _isOnline.Changed -= HandleConnection;
        _question?.Asked -= AwaitAnew;
        _events.End();
    }

    private void HandleConnection(object? sender, EventArgs? e) => AwaitAnew();

    private void AwaitAnew()
    {
        var before = _mayCome;
        Await();
        if (before != _mayCome)
            Changed?.Invoke(this, null);
    }

    private void Await()
    {
        _wait++;
        _mayCome = !Value && _isOnline.Value;
        if (_mayCome)
            GiveUpLater(_wait).DoNotAwait(Log<Knowledge>.Instance);
    }

    private async Task GiveUpLater(int wait)
    {
        await TaskUtil.Delay(Patience);
        if (wait == _wait)
            GiveUp();
    }
}
