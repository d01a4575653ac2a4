/*
 * Wraps a value whose setter compares, stores and then announces, in that order. An equal value
 * ends the setter early: nothing is stored and no event is raised. Otherwise Changed goes out
 * first and ChangedValue, with the old and new values, second.
 */
namespace Brisko.ObservableFramework;

/// <summary>Holds one value and tells its subscribers when it changes.</summary>
public class Observable<T>(T initialValue, IEqualityComparer<T> comparer) : IReadOnlyObservable<T>
{
    private readonly IEqualityComparer<T> _comparer = comparer ?? throw new ArgumentNullException(nameof(comparer));
    private T _value = initialValue;

    /// <summary>
    /// Starts with the default of T, which is null for reference types.
    /// </summary>
    public Observable()
        : this(default!) { }

    public Observable(T initialValue)
        : this(initialValue, EqualityComparer<T>.Default) { }

    public event EventHandler<EventArgs?>? Changed;

    public event EventHandler<ModifiedEventArgs>? ChangedValue;

    public T Value
    {
        get => _value;
        set
        {
            var oldValue = _value;
            if (_comparer.Equals(oldValue, value))
                return;
            // Stored before the events, so handlers already read the new value. A handler of
            // Changed that sets Value again has that change announced in full before ChangedValue
            // goes out for this one.
            _value = value;
            Changed?.Invoke(this, null);
            ChangedValue?.Invoke(this, new ModifiedEventArgs(oldValue, value));
        }
    }

    /// <summary>Announces the held value again, for listeners that derive something from what stands beside it.</summary>
    public void RaiseChanged()
    {
        Changed?.Invoke(this, null);
        // Both arguments are the held value, so a handler that compares them sees no difference.
        ChangedValue?.Invoke(this, new ModifiedEventArgs(_value, _value));
    }

    public override string? ToString() => _value is null ? "null" : _value.ToString();

    public sealed class ModifiedEventArgs(T oldValue, T newValue) : EventArgs
    {
        public T OldValue { get; } = oldValue;
        public T NewValue { get; } = newValue;
    }
}
