using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lies in the filled part of a slider, and stays as long as the whole of it.</summary>
public sealed class SliderMaskChildAdjustment : Component
{
    /// <summary>Has the slider's full size.</summary>
    [Set, RequireField]
    public Box? ParentSizeObject { get; set; }

    [Set, RequireField]
    public Slider? SliderObject { get; set; }

    /// <summary>Templates wire the slider's change to it.</summary>
    public void AdjustSize()
    {
        if (
            ParentSizeObject.OrNull() is not { Area.Size: var size }
            || SliderObject.OrNull() is not { } slider
            || Box is null
        )
            return;
        var (across, up) = (size.X * (1 - slider.Value), size.Y * (1 - slider.Value));
        switch (slider.Direction)
        {
            case SlideDirection.RightToLeft:
                Box.OffsetMin = Box.OffsetMin with { X = -across };
                break;
            case SlideDirection.BottomToTop:
                Box.OffsetMax = Box.OffsetMax with { Y = up };
                break;
            case SlideDirection.TopToBottom:
                Box.OffsetMin = Box.OffsetMin with { Y = -up };
                break;
            default:
                Box.OffsetMax = Box.OffsetMax with { X = across };
                break;
        }
    }
}
