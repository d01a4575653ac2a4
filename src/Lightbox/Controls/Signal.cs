namespace Lightbox;

/// <summary>Something that happened, told to the calls wired in a template and then to whoever subscribed.</summary>
public sealed class Signal
{
    [Set]
    public List<WiredCall> Calls { get; set; } = [];

    public event Action? Raised;

    public void Raise()
    {
        foreach (var call in Calls.ToArray())
            Listeners.Call(() => call.Run(null, null));
        Listeners.Call(Raised);
    }
}

/// <summary>The same with a value.</summary>
public sealed class Signal<T>
{
    [Set]
    public List<WiredCall> Calls { get; set; } = [];

    public event Action<T>? Raised;

    public void Raise(T value)
    {
        foreach (var call in Calls.ToArray())
            Listeners.Call(() => call.Run(value, typeof(T)));
        Listeners.Call(Raised, value);
    }
}
