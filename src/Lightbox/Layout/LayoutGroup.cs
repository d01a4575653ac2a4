using System.Numerics;

namespace Lightbox;

/// <summary>
/// Places the children of its object. They keep their size, unless a layout element speaks for them or the group is told
/// to resize them.
/// </summary>
public abstract class LayoutGroup : LayoutComponent, IMeasured, IArranger
{
    // The size for which the children were placed last.
    private Vector2 _arranged = new(float.NaN);

    /// <summary>Free room inside the edges.</summary>
    [Set]
    public Edges Padding
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where the children stand together when there is room left.</summary>
    [Set]
    public Align Align
    {
        get;
        set => Change(ref field, value);
    } = Align.TopLeft;

    public abstract Measure Measure(int axis);

    public void Arrange(int axis)
    {
        _arranged[axis] = Box!.Area.Size[axis];
        using var children = new Borrowed<SceneObject>();
        GatherChildren(children.List);
        Arrange(axis, children.List);
    }

    protected abstract void Arrange(int axis, List<SceneObject> children);

    /// <summary>The children that take part, in order.</summary>
    protected void GatherChildren(List<SceneObject> children)
    {
        foreach (var child in Object.Children)
        {
            if (
                child is { Active: true, Box: not null }
                && child.Get<LayoutElement>() is not { Ignored: true, Enabled: true }
            )
                children.Add(child);
        }
    }

    protected float PaddingAlong(int axis) => axis == 0 ? Padding.Left + Padding.Right : Padding.Top + Padding.Bottom;

    /// <summary>Where things of that length begin, counted from the left or from the top.</summary>
    protected float StartOf(float length, int axis)
    {
        var free = Box!.Area.Size[axis] - PaddingAlong(axis) - length;
        return axis == 0 ? Padding.Left + free * Align.FromLeft() : Padding.Top + free * Align.FromTop();
    }

    protected static void Put(SceneObject child, int axis, float start, float length) =>
        child.Box!.Arrange(axis == 0 ? Edge.Left : Edge.Top, start, length);

    protected override void OnBoxChanged()
    {
        if (Box!.Area.Size != _arranged)
            MarkLayout();
    }
}
