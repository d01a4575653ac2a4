namespace Lightbox;

/// <summary>An ease with its parameters, or a curve in its place.</summary>
/// <param name="Overshoot">How far back eases overshoot; the amplitude of elastic ones, if above 1.</param>
/// <param name="Period">Seconds of one elastic swing; 0 for three in ten of the whole time.</param>
public readonly record struct Easing(Ease Ease, float Overshoot, float Period, Func<float, float>? Curve = null)
{
    public const float DefaultOvershoot = 1.70158f;

    private const float UsualPeriod = 0.3f;

    /// <param name="share">Of the time that has passed, from 0 to 1.</param>
    /// <param name="seconds">The whole time.</param>
    /// <returns>The share of the way; elastic and back eases leave the range from 0 to 1.</returns>
    public float At(float share, float seconds)
    {
        if (Curve is not null)
            return Curve(share);
        if (Ease is Ease.Unset or Ease.Linear)
            return share;
        if (Ease == Ease.Flash)
            return Flash(share);

        // Each family has an In form; the others mirror it.
        var (family, form) = Math.DivRem(Ease - Ease.InSine, 3);
        return form switch
        {
            0 => In(family, share, seconds),
            1 => 1 - In(family, 1 - share, seconds),
            _ when share < 0.5f => In(family, share * 2, seconds / 2) / 2,
            _ => 1 - In(family, 2 - share * 2, seconds / 2) / 2,
        };
    }

    private float In(int family, float t, float seconds) =>
        family switch
        {
            0 => 1 - MathF.Cos(t * MathF.PI / 2),
            1 => t * t,
            2 => t * t * t,
            3 => t * t * t * t,
            4 => t * t * t * t * t,
            5 => t <= 0 ? 0
            : t >= 1 ? 1
            : MathF.Pow(2, 10 * (t - 1)),
            6 => 1 - MathF.Sqrt(1 - t * t),
            7 => Elastic(t, seconds),
            8 => t * t * ((Overshoot + 1) * t - Overshoot),
            _ => Bounce(t),
        };

    private float Elastic(float t, float seconds)
    {
        if (t is <= 0 or >= 1)
            return t <= 0 ? 0 : 1;
        var period = Period == 0 || seconds == 0 ? UsualPeriod : Period / seconds;
        var amplitude = Math.Max(Overshoot, 1);
        var shift = period / MathF.Tau * MathF.Asin(1 / amplitude);
        return -amplitude * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * MathF.Tau / period);
    }

    // Four parabolas, each a quarter as high as the one before; seen from the end.
    private static float Bounce(float t)
    {
        const float First = 1 / 2.75f;
        var left = 1 - t;
        var (middle, top) = left switch
        {
            < First => (0f, 0f),
            < 2 * First => (1.5f * First, 0.75f),
            < 2.5f * First => (2.25f * First, 0.9375f),
            _ => (2.625f * First, 0.984375f),
        };
        return 1 - ((left - middle) * (left - middle) / (First * First) + top);
    }

    private float Flash(float share)
    {
        var runs = Math.Max((int)Overshoot, 1);
        var run = Math.Min((int)(share * runs), runs - 1);
        var part = share * runs - run;
        return run % 2 == 0 ? part : 1 - part;
    }
}
