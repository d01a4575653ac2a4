namespace Lightbox;

/// <summary>Something that happened, told to the calls wired in a template and then to whoever subscribed.</summary>
public sealed class Signal : ISignal
{
    [Set]
    public List<WiredCall> Calls { get; set; } = [];

    Type? ISignal.ValueType => null;

    public event Action? Raised;

    public void Raise()
    {
        foreach (var call in Calls.ToArray())
            call.Run(null, null);
        Listeners.Call(Raised);
    }
}

/// <summary>The same with a value.</summary>
public sealed class Signal<T> : ISignal
{
    [Set]
    public List<WiredCall> Calls { get; set; } = [];

    Type ISignal.ValueType => typeof(T);

    public event Action<T>? Raised;

    public void Raise(T value)
    {
        foreach (var call in Calls.ToArray())
            call.Run(value, typeof(T));
        Listeners.Call(Raised, value);
    }
}
