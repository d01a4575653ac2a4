namespace Brisko.ObservableFramework;

/// <summary>Reacts to every change of its sources until it is disposed.</summary>
public abstract class DataFlowListenerBase : IDisposable
{
    private readonly INotifyOnChanged[] _sources;
    private bool _isDisposed;

    protected DataFlowListenerBase(INotifyOnChanged[] sources)
    {
        if (sources.Contains(null))
        {
            throw new NullReferenceException(
                "One or more of the data sources is null.  You may need to use the constructor that uses Func<INotifyChanged> instead."
            );
        }
        _sources = sources;
        foreach (var source in sources)
        {
            // A source that is named twice is heard once.
            source.Changed -= HandleChanged;
            source.Changed += HandleChanged;
        }
    }

    public void Dispose()
    {
        _isDisposed = true;
        foreach (var source in _sources)
            source.Changed -= HandleChanged;
    }

    protected abstract void OnSourceChanged();

    // An announcement under way still reaches a listener that was disposed in the middle of it.
    private void HandleChanged(object? sender, EventArgs? e)
    {
        if (!_isDisposed)
            OnSourceChanged();
    }
}
