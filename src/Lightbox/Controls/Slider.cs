namespace Lightbox;

/// <summary>Shows a number as a place on a line, and lets the player choose one.</summary>
public class Slider : TrackControl
{
    private float _value;

    [Set]
    public float Min
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    }

    [Set]
    public float Max
    {
        get;
        set
        {
            field = value;
            Follow();
        }
    } = 1;

    /// <summary>Takes whole numbers alone.</summary>
    [Set]
    public bool Whole { get; set; }

    /// <summary>Kept between the ends; a change is told to those who listen.</summary>
    [Set]
    public float Value
    {
        get => Limit(_value);
        set
        {
            var before = Value;
            // The ends may come after it while it is set up.
            _value = IsAwake ? Limit(value) : value;
            if (!IsAwake || Value == before)
                return;
            Show();
            Changed.Raise(Value);
        }
    }

    /// <summary>Reaches from the lowest value to the present one.</summary>
    [Set]
    public Box? Bar { get; set; }

    protected override float Share
    {
        get => Max > Min ? (Value - Min) / (Max - Min) : 0;
        set => Value = Min + (Max - Min) * value;
    }

    public override string Describe() => $"{base.Describe()} {Value:0.##}";

    protected override void Show()
    {
        base.Show();
        Stretch(Bar, 0, Share);
    }

    private float Limit(float value)
    {
        // A share of nothing is no number.
        if (float.IsNaN(value))
            return Min;
        return Math.Max(Min, Math.Min(Whole ? MathF.Round(value) : value, Max));
    }
}
