using System.Numerics;

namespace Lightbox;

/// <summary>Decides how many pixels a unit of the canvas on its object takes.</summary>
public class CanvasScaler : Component
{
    [Set]
    public ScaleMode Mode
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float Factor
    {
        get;
        set => Change(ref field, value);
    } = 1;

    [Set]
    public Vector2 ReferenceSize
    {
        get;
        set => Change(ref field, value);
    } = new(800, 600);

    [Set]
    public ScaleMatch Matching
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>From 0, fit the width, to 1, fit the height.</summary>
    [Set]
    public float Match
    {
        get;
        set => Change(ref field, value);
    }

    [Set]
    public float PixelsPerUnit
    {
        get;
        set => Change(ref field, value);
    } = 100;

    /// <summary>The pixels that the reference size is compared with.</summary>
    protected virtual Vector2 ViewSize => new(Object.Stage!.Display.Width, Object.Stage.Display.Height);

    protected virtual float Compute()
    {
        if (Mode == ScaleMode.Factor)
            return Factor;
        var share = ViewSize / ReferenceSize;
        return Matching switch
        {
            ScaleMatch.Expand => MathF.Min(share.X, share.Y),
            ScaleMatch.Shrink => MathF.Max(share.X, share.Y),
            _ => MathF.Pow(2, float.Lerp(MathF.Log2(share.X), MathF.Log2(share.Y), Math.Clamp(Match, 0, 1))),
        };
    }

    /// <summary>Hands the result to the canvas; happens by itself whenever a setting or the view changes.</summary>
    public void Apply()
    {
        if (Object.Get<Canvas>() is not { } canvas)
            return;
        canvas.Scale = Compute();
        canvas.PixelsPerUnit = PixelsPerUnit;
    }

    protected override void OnEnabled()
    {
        Object.Stage!.Composition.Resized += Apply;
        Apply();
    }

    protected override void OnDisabled() => Object.Stage!.Composition.Resized -= Apply;

    private void Change<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        value = wanted;
        if (Object is not null && IsOn)
            Apply();
    }
}
