namespace Brisko.DLC;

/// <summary>Stops a transfer between two blocks, from any thread.</summary>
public sealed class AsyncControlHandle
{
    private volatile AsyncControlState state;

    public AsyncControlState State
    {
        get => state;
        set => state = value;
    }
}
