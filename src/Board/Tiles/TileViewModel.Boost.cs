using System.Numerics;

namespace Lexaloo.Board;

// Some tiles count more than their letters. That shows beside these.
public sealed partial class TileViewModel
{
    /// <summary>Until the star from which the points come has risen.</summary>
    internal const float StarSeconds = 0.4f;

    private const float SecondsBetweenBoosts = 0.25f;
    private const float HopSeconds = 0.15f;
    private const float HopHeight = 25;

    public bool IsBoosted => ExtraPoints > 0;

    /// <summary>That come on top of the letter's.</summary>
    public int ExtraPoints { get; private set; }

    /// <param name="index">Among the tiles that get better together.</param>
    internal static float GetBoostStart(int index) => StarSeconds + index * SecondsBetweenBoosts;

    /// <summary>One tile after the other hops, and is worth more when it comes down.</summary>
    private void GetBetter()
    {
        var place = SlotPosition;
        var start = GetBoostStart(State.BoostIndex ?? 0);
        CreateSequence()
            // It may have lain on the board.
            .Insert(0, Place.LocalMoveTo(new Vector3(place, 0), ShiftSeconds))
            .Insert(start, Place.LocalMoveTo(Axis.Y, place.Y + HopHeight, HopSeconds).Ease(Ease.OutQuad))
            .CallAt(start + HopSeconds, () =>
            {
                UpdateProperties();
                Sounds?.OnAudioEvent("tileBoost");
            })
            .Insert(start + HopSeconds, Place.ScaleTo(1.25f, HopSeconds).Ease(Ease.OutBack))
            .Insert(start + 2 * HopSeconds, Place.LocalMoveTo(Axis.Y, place.Y, HopSeconds).Ease(Ease.InCubic))
            .Insert(start + 2 * HopSeconds, Place.ScaleTo(1, 0.4f).Ease(Ease.OutElastic));
    }
}
