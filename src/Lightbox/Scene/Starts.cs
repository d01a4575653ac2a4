namespace Lightbox;

/// <summary>
/// Components that wait for their start. It comes at the beginning of a frame and once more before its layout, so that
/// whatever is made or switched on during a frame shows in it.
/// </summary>
internal sealed class Starts(Action layOut)
{
    private readonly List<Component> _waiting = [];

    /// <summary>The round that comes next; what was made since the last one isn't drawn before.</summary>
    public int Round { get; private set; } = 1;

    public bool IsEmpty => _waiting.Count == 0;

    public void Add(Component component) => _waiting.Add(component);

    /// <summary>Starts may bring further ones, which follow in the same round. All know their sizes when they start.</summary>
    public void RunRound()
    {
        for (var (i, laidOut) = (0, 0); i < _waiting.Count; i++)
        {
            if (i == laidOut)
            {
                layOut();
                laidOut = _waiting.Count;
            }
            _waiting[i].Start();
        }
        _waiting.Clear();
        Round++;
    }
}
