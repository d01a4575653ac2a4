namespace Lightbox;

/// <summary>A list to gather in and walk over while callbacks change the tree; it goes back when disposed.</summary>
internal readonly struct Borrowed<T> : IDisposable
{
    [ThreadStatic]
    private static Stack<List<T>>? _free;

    private readonly List<T> _list;

    public Borrowed() => _list = (_free ??= []).TryPop(out var list) ? list : [];

    public List<T> List => _list;

    public void Dispose()
    {
        _list.Clear();
        _free!.Push(_list);
    }
}
