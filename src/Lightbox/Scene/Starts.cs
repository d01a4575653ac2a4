namespace Lightbox;

/// <summary>
/// Components that wait for their start. New ones start with the next round, at the beginning of a frame; those that
/// slept in an older object start before the layout of the frame in which they are switched on.
/// </summary>
internal sealed class Starts(Action layOut)
{
    private readonly List<Component> _new = [];
    private readonly List<Component> _switchedOn = [];

    /// <summary>The round that comes next.</summary>
    public int Round { get; private set; } = 1;

    public bool IsEmpty => _new.Count == 0 && _switchedOn.Count == 0;

    public void Add(Component component) => (component.Born == Round ? _new : _switchedOn).Add(component);

    public void RunRound()
    {
        // Some were made after the last layout, and know their sizes too when they start.
        if (_new.Count > 0)
            layOut();
        Run(_new);
        Round++;
    }

    public void RunSwitchedOn() => Run(_switchedOn);

    // Starts may bring further ones, which follow in the same run; these too know their sizes when they start.
    private void Run(List<Component> waiting)
    {
        for (var (i, laidOut) = (0, waiting.Count); i < waiting.Count; i++)
        {
            if (i == laidOut)
            {
                layOut();
                laidOut = waiting.Count;
            }
            waiting[i].Start();
        }
        waiting.Clear();
    }
}
