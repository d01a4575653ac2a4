namespace Lightbox;

/// <summary>The components called once a frame, in their order; the ones that came on first go first.</summary>
internal sealed class Steppers(Action<Component> step)
{
    private readonly List<Component?> _running = [];
    private readonly List<Component> _joining = [];

    public bool IsEmpty => _running.Count == 0 && _joining.Count == 0;

    public void Add(Component component) => _joining.Add(component);

    public void Remove(Component component)
    {
        if (_joining.Remove(component))
            return;
        // The place stays, since this may happen in the middle of a run.
        var place = _running.IndexOf(component);
        if (place >= 0)
            _running[place] = null;
    }

    /// <summary>Calls those whose order lies in the range; <paramref name="to"/> is no part of it.</summary>
    public void Run(int from = int.MinValue, int to = int.MaxValue)
    {
        _running.RemoveAll(static component => component is null);
        foreach (var component in _joining)
            _running.Insert(PlaceFor(component), component);
        _joining.Clear();
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i] is not { HasStarted: true } component)
                continue;
            if (component.Type.Order < from || component.Type.Order >= to)
                continue;
            try
            {
                step(component);
            }
            catch (Exception error)
            {
                HostLog.Exception(error, component);
            }
        }
    }

    private int PlaceFor(Component component)
    {
        var place = _running.Count;
        while (place > 0 && _running[place - 1]!.Type.Order > component.Type.Order)
            place--;
        return place;
    }
}
