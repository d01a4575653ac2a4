namespace Lexaloo.Ui;

/// <summary>The time in which whatever begins belongs to one deed.</summary>
internal readonly struct DeedScope(Deed? before) : IDisposable
{
    public void Dispose() => Deed.Continue(before);
}
