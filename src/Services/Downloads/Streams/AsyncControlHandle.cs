namespace Brisko.DLC;

/// <summary>Stops a transfer between two blocks, from any thread.</summary>
public sealed class AsyncControlHandle
{
    private volatile AsyncControlState _state;

    public AsyncControlState State
    {
        get => _state;
        set => _state = value;
    }
}
