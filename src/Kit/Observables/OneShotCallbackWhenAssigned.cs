namespace Brisko.ObservableFramework;

/// <summary>Calls back once, the first time that an observable's value passes a test; at once if it already does.</summary>
public sealed class OneShotCallbackWhenAssigned<T> : IDisposable
{
    private readonly IReadOnlyObservable<T> condition;
    private readonly Func<T, bool> test;
    private readonly Action callback;
    private bool isDone;

    public OneShotCallbackWhenAssigned(IReadOnlyObservable<T> condition, Func<T, bool> test, Action callback)
    {
        this.condition = condition;
        this.test = test;
        this.callback = callback;
        condition.Changed += HandleChanged;
        HandleChanged(condition, null);
    }

    public void Dispose()
    {
        isDone = true;
        condition.Changed -= HandleChanged;
    }

    // An announcement under way still comes here after the subscription has ended.
    private void HandleChanged(object? sender, EventArgs? e)
    {
        if (isDone || !test(condition.Value))
            return;
        Dispose();
        callback();
    }
}
