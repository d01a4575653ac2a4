/*
 * Keeps a computed value in step with its sources. The base class subscribes to them and calls
 * OnSourceChanged, which computes the value again and announces it only if the comparer finds it
 * different. Being observable itself, it can serve as a source for further listeners.
 */
namespace Brisko.ObservableFramework;

/// <summary>A value derived from its sources, computed anew whenever one of them changes.</summary>
public sealed class DataFlowFunc<T> : DataFlowListenerBase, IReadOnlyObservable<T>
{
    private readonly Func<T> _expression;
    private readonly IEqualityComparer<T> _comparer;

    public DataFlowFunc(Func<T> expression, params INotifyOnChanged[] sources)
        : this(expression, EqualityComparer<T>.Default, sources) { }

    public DataFlowFunc(Func<T> expression, IEqualityComparer<T> comparer, params INotifyOnChanged[] sources)
        : base(sources)
    {
        _expression = expression;
        _comparer = comparer;
        Value = expression();
    }

    public event EventHandler<EventArgs?>? Changed;

    public event EventHandler<Observable<T>.ModifiedEventArgs>? ChangedValue;

    public T Value { get; private set; }

    protected override void OnSourceChanged()
    {
        var newValue = _expression();
        var oldValue = Value;
        if (_comparer.Equals(newValue, oldValue))
            return;
        // Stored before the events, so that handlers reading Value see the new one; the old one
        // travels in the arguments.
        Value = newValue;
        Changed?.Invoke(this, EventArgs.Empty);
        ChangedValue?.Invoke(this, new Observable<T>.ModifiedEventArgs(oldValue, newValue));
    }
}
