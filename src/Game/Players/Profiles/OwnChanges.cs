namespace Lexaloo.Game;

/// <summary>
/// What the player changes of his own data, or learns by another way. An answer that was asked for earlier doesn't know it,
/// so it is done again after each answer, until none is on its way any more.
/// </summary>
public sealed class OwnChanges
{
    private readonly List<Action> _changes = [];
    private int _requests;

    /// <summary>An answer is on its way until this is disposed.</summary>
    public Request Begin()
    {
        _requests++;
        return new Request(this);
    }

    public void Make(Action change)
    {
        change();
        if (_requests > 0)
            _changes.Add(change);
    }

    public void MakeAgain() => _changes.ForEach(static change => change());

    public readonly struct Request(OwnChanges changes) : IDisposable
    {
        public void Dispose()
        {
            if (--changes._requests == 0)
                changes._changes.Clear();
        }
    }
}
