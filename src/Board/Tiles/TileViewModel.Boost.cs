namespace Lexaloo.Board;

// Some tiles count more than their letters. That shows beside these.
public sealed partial class TileViewModel
{
    private const float SecondsBetweenBoosts = 0.25f;
    private const float HopSeconds = 0.15f;
    private const float HopHeight = 25;

    public bool IsBoosted => ExtraPoints > 0;

    /// <summary>That come on top of the letter's.</summary>
    public int ExtraPoints { get; private set; }

    /// <summary>One tile after the other hops, and is worth more when it comes down.</summary>
    private void GetBetter()
    {
        var place = SlotPosition;
        var start = (State.BoostIndex ?? 0) * SecondsBetweenBoosts;
        CreateSequence()
            .Insert(start, Place.LocalMoveTo(Axis.Y, place.Y + HopHeight, HopSeconds).Ease(Ease.OutQuad))
            .CallAt(
                start + HopSeconds,
                () =>
                {
                    UpdateProperties();
                    Sounds?.OnAudioEvent("tileBoost");
                }
            )
            .Insert(start + HopSeconds, Place.ScaleTo(1.25f, HopSeconds).Ease(Ease.OutBack))
            .Insert(start + 2 * HopSeconds, Place.LocalMoveTo(Axis.Y, place.Y, HopSeconds).Ease(Ease.InCubic))
            .Insert(start + 2 * HopSeconds, Place.ScaleTo(1, 0.4f).Ease(Ease.OutElastic));
    }
}
