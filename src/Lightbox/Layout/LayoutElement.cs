namespace Lightbox;

/// <summary>Says how large its object should be in a layout; what is unset or negative is left to others.</summary>
public class LayoutElement : LayoutComponent, IMeasured
{
    [Set]
    public float? MinWidth
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float? MinHeight
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float? PreferredWidth
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float? PreferredHeight
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float? FlexibleWidth
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float? FlexibleHeight
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>Where there is too little room for all, the others give way to it.</summary>
    [Set]
    public bool Firm
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>The layout passes over this object.</summary>
    [Set]
    public bool Ignored
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public int Priority
    {
        get;
        set => Change(ref field, value);
    } = 1;

    public virtual Measure Measure(int axis) =>
        axis == 0 ? new(MinWidth, PreferredWidth, FlexibleWidth) : new(MinHeight, PreferredHeight, FlexibleHeight);
}
