namespace Lightbox;

/// <summary>What a child, or all of them together, want along one axis.</summary>
internal readonly record struct Wish(float Min, float Preferred, float Flexible)
{
    public static Wish operator +(Wish a, Wish b) =>
        new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    public Wish OrLarger(Wish other) =>
        new(MathF.Max(Min, other.Min), MathF.Max(Preferred, other.Preferred), MathF.Max(Flexible, other.Flexible));
}
