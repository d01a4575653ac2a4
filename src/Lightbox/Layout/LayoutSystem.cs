namespace Lightbox;

/// <summary>
/// Knows which boxes wait for the layout, and settles each tree of arranged boxes from its top: widths first, since the
/// height of a text depends on its width.
/// </summary>
internal sealed class LayoutSystem(Stage stage)
{
    // Sizes that chase each other come to an end.
    private const int MostRounds = 8;

    private readonly List<Box> _marked = [];
    private readonly List<Component> _sizeListeners = [];
    private int _changesSeen = -1;
    private int _runs;

    /// <summary>Numbers the runs of the layout, within which wishes don't change; 0 between them.</summary>
    public int Run { get; private set; }

    public void Mark(Box box)
    {
        var top = box;
        while (top.Object.Parent is { Box: { } above } parent && parent.Get<LayoutGroup>() is { IsOn: true })
            top = above;
        if (top.WaitsForLayout || !IsArranged(top.Object))
            return;
        top.WaitsForLayout = true;
        _marked.Add(top);
    }

    public void Listen(Component component)
    {
        component.BoxHeard = (component.BoxHeard.Size ?? component.Box?.Area.Size, _sizeListeners.Count);
        _sizeListeners.Add(component);
    }

    public void StopListening(Component component)
    {
        // The last one takes the free place.
        var last = _sizeListeners[^1];
        last.BoxHeard = last.BoxHeard with { Place = component.BoxHeard.Place };
        _sizeListeners[last.BoxHeard.Place] = last;
        _sizeListeners.RemoveAt(_sizeListeners.Count - 1);
    }

    /// <summary>Settles everything marked and tells who listens to sizes, until nothing changes any more.</summary>
    public void Settle()
    {
        for (var round = 0; round < MostRounds; round++)
        {
            if (_changesSeen == stage.Changes && _marked.Count == 0)
                return;
            _changesSeen = stage.Changes;
            ArrangeMarked();
            TellSizes();
        }
    }

    /// <summary>Settles one tree, whatever else waits.</summary>
    public void SettleNow(Box top)
    {
        var before = -1;
        for (var round = 0; round < MostRounds && before != stage.Changes; round++)
        {
            before = stage.Changes;
            Arrange(top);
        }
    }

    private void Arrange(Box top)
    {
        for (var axis = 0; axis < 2; axis++)
        {
            Run = ++_runs;
            Fit(top.Object, axis);
            Arrange(top.Object, axis);
        }
        Run = 0;
    }

    private static bool IsArranged(SceneObject item) => item.Get<IArranger>() is not null;

    // From the innermost on, so that what lies in one another fits at once, however deep.
    private static void Fit(SceneObject item, int axis)
    {
        if (!item.IsActive || !IsArranged(item))
            return;
        foreach (var child in item.Children)
            Fit(child, axis);
        if (item.Get<SizeFitter>() is { Enabled: true } fitter)
            Call(fitter, axis);
    }

    private static void Arrange(SceneObject item, int axis)
    {
        if (!item.IsActive || !IsArranged(item))
            return;
        // What sizes the box comes before what places the children in it.
        foreach (var component in item.Components)
        {
            if (component is IArranger and not LayoutGroup && component.Enabled)
                Call(component, axis);
        }
        if (item.Get<LayoutGroup>() is { Enabled: true } group)
            Call(group, axis);
        foreach (var child in item.Children)
            Arrange(child, axis);
    }

    private static void Call(Component component, int axis)
    {
        try
        {
            ((IArranger)component).Arrange(axis);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, component);
        }
    }

    private void ArrangeMarked()
    {
        using var marked = new Borrowed<Box>();
        marked.List.AddRange(_marked);
        _marked.Clear();
        marked.List.Sort(static (a, b) => a.Object.Generation.CompareTo(b.Object.Generation));
        foreach (var box in marked.List)
        {
            box.WaitsForLayout = false;
            if (box.IsAlive())
                Arrange(box);
        }
    }

    private void TellSizes()
    {
        for (var i = 0; i < _sizeListeners.Count; i++)
        {
            var component = _sizeListeners[i];
            if (component.Box?.Area.Size is not { } size || size == component.BoxHeard.Size)
                continue;
            component.BoxHeard = component.BoxHeard with { Size = size };
            component.TellBoxChanged();
        }
    }
}
