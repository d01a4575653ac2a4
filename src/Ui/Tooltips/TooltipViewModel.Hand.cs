using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

public partial class TooltipViewModel
{
    private const float PressedScale = 1.15f;
    private const float HandFadeSeconds = 0.3f;
    private const float HandLeavesAt = 1.8f;
    private const float HandPause = 1.6f;

    private Tween? _hand;

    [Set]
    public Picture? PointerHand { get; set; }

    /// <summary>Wherever the hint found room, the hand stands at what it is about.</summary>
    public void PlaceHand()
    {
        if (PointerHand.OrNull() is not { Object.IsActive: true, Place: var place })
            return;
        place.Position = CenterOf(_functional.HighlightItem.OrNull()?.Object ?? Object.Parent!);
        place.LocalPosition += new Vector3(_cosmetic.HandPointerOffset, 0);
    }

    private void PlayHand()
    {
        if (PointerHand.OrNull() is not { } hand)
            return;
        StopHand();
        _hand = Tweens.Call(_cosmetic.PointerStartDelay, () => Point(hand)).On(this);
    }

    private void Point(Picture hand)
    {
        if (!IsOn)
            return;
        var place = hand.Place;
        var flip = new Vector3(_cosmetic.FlipPointer ? -1 : 1, 1, 1);
        hand.Object.Active = true;
        PlaceHand();
        _hand = new Sequence()
            .Insert(0, place.ScaleTo(flip, HandFadeSeconds).From(flip * PressedScale))
            .Insert(0, hand.FadeTo(1, HandFadeSeconds).From(0f))
            .Insert(HandLeavesAt, place.ScaleTo(flip * PressedScale, HandFadeSeconds))
            .Insert(HandLeavesAt, hand.FadeTo(0, HandFadeSeconds))
            .Gap(HandPause)
            .Loops(_cosmetic.PointerLoopCount);
    }

    private static Vector3 CenterOf(SceneObject item)
    {
        if (item.Box is not { } box)
            return item.Place.Position;
        Span<Vector3> corners = stackalloc Vector3[4];
        box.Corners(corners);
        return (corners[0] + corners[2]) / 2;
    }

    private void StopHand()
    {
        _hand?.Kill();
        PointerHand.OrNull()?.Object.Active = false;
    }
}
