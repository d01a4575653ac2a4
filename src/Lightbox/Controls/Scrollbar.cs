namespace Lightbox;

/// <summary>Shows which part of something larger is seen, and lets the player choose another.</summary>
public class Scrollbar : TrackControl
{
    private float _value;
    private float _size = 0.2f;

    /// <summary>From 0 to 1; a change is told to those who listen.</summary>
    [Set]
    public float Value
    {
        get => _value;
        set
        {
            if (Take(value, _size) && IsAwake)
                Changed.Raise(_value);
        }
    }

    /// <summary>The share that is seen, and that the knob covers.</summary>
    [Set]
    public float Size
    {
        get => _size;
        set => Take(_value, value);
    }

    /// <summary>The value keeps to so many places, the ends among them; fewer than two mean any place.</summary>
    [Set]
    public int Steps
    {
        get;
        set
        {
            field = value;
            Take(_value, _size);
        }
    }

    protected override float Share
    {
        get => Value;
        set => Value = value;
    }

    protected override float KnobShare => Size;

    /// <summary>The bar shows its present state: what shows the same in another way follows.</summary>
    public virtual void GraphicUpdateComplete() { }

    public override string Describe() => $"{base.Describe()} {Value:0.##}";

    protected override void Show()
    {
        base.Show();
        GraphicUpdateComplete();
    }

    /// <summary>Takes over what happened elsewhere, without telling anybody.</summary>
    /// <returns>Whether the value is another one.</returns>
    internal bool Take(float value, float size)
    {
        value = ToShare(value);
        if (Steps > 1)
            value = MathF.Round(value * (Steps - 1)) / (Steps - 1);
        size = ToShare(size);
        var isOther = value != _value;
        if (!isOther && size == _size)
            return false;
        (_value, _size) = (value, size);
        Follow();
        return isOther;
    }

    // Written so that a share of nothing, which is no number, becomes 0 too.
    private static float ToShare(float value) => value > 0 ? Math.Min(value, 1) : 0;
}
