using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>
/// Tasks that complete when a value meets a condition: at once if it does already, else while the change to it is
/// announced. They wait as long as it takes.
/// </summary>
public static class ObservableExtensions
{
    /// <returns>A task with the first value for which the condition holds.</returns>
    public static Task<T> WhenValueIsAsync<T>(this IReadOnlyObservable<T> observable, Func<T, bool> condition)
    {
        var value = observable.Value;
        if (condition(value))
            return Task.FromResult(value);

        var met = new TaskCompletionSource<T>();
        observable.ChangedValue += HandleChanged;
        return met.Task;

        void HandleChanged(object? sender, Observable<T>.ModifiedEventArgs change)
        {
            if (!condition(change.NewValue))
                return;
            observable.ChangedValue -= HandleChanged;
            met.TrySetResult(change.NewValue);
        }
    }

    public static Task WhenValueIsTrueAsync(this IReadOnlyObservable<bool> observable) =>
        observable.Value ? Task.CompletedTask : observable.WhenValueIsAsync(static value => value);

    public static Task WhenValueIsFalseAsync(this IReadOnlyObservable<bool> observable) =>
        observable.Value ? observable.WhenValueIsAsync(static value => !value) : Task.CompletedTask;

    public static Task WhenValueIsNotNullAsync<T>(this IReadOnlyObservable<T?> observable)
        where T : class =>
        observable.Value is null ? observable.WhenValueIsAsync(static value => value is not null) : Task.CompletedTask;

    /// <returns>A task with the first value that is not below the expected one.</returns>
    public static Task<int> WhenCounterReached(this IReadOnlyObservable<int> observable, int expectedValue) =>
        observable.WhenValueIsAsync(value => value >= expectedValue);

    public static Task WhenEmptyAsync<T>(this ObservableHashSet<T> observable)
    {
        if (observable.Count == 0)
            return Task.CompletedTask;

        var emptied = new TaskCompletionSource();
        observable.CollectionModified += HandleModified;
        return emptied.Task;

        void HandleModified(object? sender, EventArgs e)
        {
            if (observable.Count > 0)
                return;
            observable.CollectionModified -= HandleModified;
            emptied.TrySetResult();
        }
    }
}
