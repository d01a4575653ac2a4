namespace Lightbox;

/// <summary>Gives its object's box the size that the other components on the object want.</summary>
public class SizeFitter : LayoutComponent, IArranger
{
    [Set]
    public Fit Horizontal
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public Fit Vertical
    {
        get;
        set => Change(ref field, value);
    }

    public virtual void Arrange(int axis)
    {
        var fit = axis == 0 ? Horizontal : Vertical;
        if (fit == Fit.Free)
            return;
        var measure = Sizes.Of(Object, axis);
        Box!.SetSize(axis, Adapt(axis, MathF.Max(measure.Min ?? 0, fit == Fit.Preferred ? measure.Preferred ?? 0 : 0)));
    }

    /// <summary>The size to take in the place of what the content wants.</summary>
    protected virtual float Adapt(int axis, float size) => size;

    protected override void OnBoxChanged() => MarkLayout();
}
