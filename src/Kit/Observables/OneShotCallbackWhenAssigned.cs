namespace Brisko.ObservableFramework;

/// <summary>Calls back once, the first time that an observable's value passes a test; at once if it already does.</summary>
public sealed class OneShotCallbackWhenAssigned<T> : IDisposable
{
    private readonly IReadOnlyObservable<T> _condition;
    private readonly Func<T, bool> _test;
    private readonly Action _callback;
    private bool _isDone;

    public OneShotCallbackWhenAssigned(IReadOnlyObservable<T> condition, Func<T, bool> test, Action callback)
    {
        _condition = condition;
        _test = test;
        _callback = callback;
        condition.Changed += HandleChanged;
        HandleChanged(condition, null);
    }

    public void Dispose()
    {
        _isDone = true;
        _condition.Changed -= HandleChanged;
    }

    // An announcement under way still comes here after the subscription has ended.
    private void HandleChanged(object? sender, EventArgs? e)
    {
        if (_isDone || !_test(_condition.Value))
            return;
        Dispose();
        _callback();
    }
}
