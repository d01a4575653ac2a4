namespace Lexaloo.Backend;

/// <summary>Belongs to one at a time, or to a few.</summary>
internal sealed class Turn(int places = 1)
{
    private readonly SemaphoreSlim _free = new(places);

    /// <summary>Waits on the thread that asks.</summary>
    /// <returns>Ends the turn.</returns>
    public IDisposable Take()
    {
        _free.Wait();
        return new End(_free);
    }

    /// <summary>Holds no thread meanwhile: many may wait.</summary>
    /// <inheritdoc cref="Take"/>
    public async Task<IDisposable> Await()
    {
        await _free.WaitAsync();
        return new End(_free);
    }

    private sealed class End(SemaphoreSlim free) : IDisposable
    {
        public void Dispose() => free.Release();
    }
}
