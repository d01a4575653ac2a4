/*
 * Shifts the picture's UvArea at each step by the increments times Clock.Delta, and leaves its
 * size alone. At 0.01 a whole texture passes in 100 seconds.
 */
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a repeating texture run through its picture.</summary>
public sealed class UVImageScroller : Component, IStep
{
    /// <summary>Shares of the texture a second.</summary>
    [Set]
    public float IncrementAmountX { get; set; } = 0.01f;

    [Set]
    public float IncrementAmountY { get; set; } = 0.01f;

    [Set]
    public RawPicture? RawImage { get; set; }

    /// <summary>
    /// A picture that is already set wins over the one on this object.
    /// </summary>
    protected override void OnCreated() => RawImage ??= Object.Get<RawPicture>();

    void IStep.Step()
    {
        if (RawImage.OrNull() is { UvArea: var area } image)
            image.UvArea = area with
            {
                X = area.X + IncrementAmountX * Clock.Delta,
                Y = area.Y + IncrementAmountY * Clock.Delta,
            };
    }
}
