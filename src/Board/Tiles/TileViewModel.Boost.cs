using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

// Some tiles count more than their letters. That shows beside these.
public sealed partial class TileViewModel
{
    /// <summary>Until the star from which the points come has risen.</summary>
    internal const float StarSeconds = 0.4f;

    private const float SecondsBetweenBoosts = 0.25f;
    private const float HopSeconds = 0.15f;
    private const float HopHeight = 25;

    private const float SecondsBeforeRise = 0.5f;
    private const float RiseSeconds = 0.25f;

    // An ability has given them to the tile, but it shows that only after it has come.
    private int _pointsToCome;

    public bool IsBoosted => ExtraPoints > 0;

    /// <summary>It keeps its points only for some moves.</summary>
    public bool IsHot => State.Tile is { FireTileBoostStep: > GameboardTile.CooledStep };

    /// <summary>That come on top of the letter's.</summary>
    public int ExtraPoints { get; private set; }

    /// <param name="index">Among the tiles that get better together.</param>
    internal static float GetBoostStart(int index) => StarSeconds + index * SecondsBetweenBoosts;

    /// <summary>With the player's last hot move, also where the tile stays.</summary>
    private void CoolDown()
    {
        if (State.Tile is { FireTileBoostStep: GameboardTile.CooledStep })
            UpdateProperties();
    }

    /// <summary>One tile after the other hops, and is worth more when it comes down.</summary>
    private void GetBetter()
    {
        var place = SlotPosition;
        var (index, action) = (State.BoostIndex ?? 0, State.LastAction);
        var start = GetBoostStart(index);
        CreateSequence()
            // The tile may have lain on the board.
            .Insert(0, Place.LocalMoveTo(new Vector3(place, 0), ShiftSeconds))
            .Insert(start, Place.LocalMoveTo(Axis.Y, place.Y + HopHeight, HopSeconds).Ease(Ease.OutQuad))
            .CallAt(start, () =>
            {
                // Its notes follow each other as the tiles do.
                if (index == 0)
                    Sounds?.OnAudioEvent("tileBoost");
            })
            .CallAt(start + HopSeconds, UpdateProperties)
            .Insert(start + HopSeconds, Place.ScaleTo(1.25f, HopSeconds).Ease(Ease.OutBack))
            .Insert(start + 2 * HopSeconds, Place.LocalMoveTo(Axis.Y, place.Y, HopSeconds).Ease(Ease.InCubic))
            .Insert(start + 2 * HopSeconds, Place.ScaleTo(1, 0.4f).Ease(Ease.OutElastic))
            .WhenComplete(() =>
            {
                if (_gameboardState!.Tiles.Any(tile => tile.Value.BoostIndex > index))
                    return;
                if (action == TileAction.TileBoostStreaks)
                    GameEventBus.Instance.Dispatch(new TileBoostStreaksAnimationCompleteEvent());
                else
                    GameEventBus.Instance.Dispatch(new TileBoostAnimationCompleteEvent());
            });
    }

    private int FindPointsToCome()
    {
        if (
            State is not { IsOnRack: true, IsDragging: false, LastAction: TileAction.Loaded, Tile: { } tile }
            || _gameboardState!.Simulation.IsGameOver
        )
            return 0;
        var simmered = tile.SimmerStep == 1 && _coordinator!.InitialLoadComplete.Value ? tile.SimmerPointsPerTurn : 0;
        return simmered > 0 ? simmered
            : tile.UpgradeLetterStep == 1 ? tile.UpgradeLetterPointsPerTurn
            : 0;
    }

    /// <summary>It rises, and is worth more when it sits down again.</summary>
    private void Rise(Sequence sequence, float height)
    {
        var tile = State.Tile!;
        var hasSimmered = tile.SimmerStep == 1 && _coordinator!.InitialLoadComplete.Value;
        (tile.SimmerStep, tile.UpgradeLetterStep) = (0, 0);
        var start = sequence.Duration() + SecondsBeforeRise;
        sequence
            .Insert(start, Place.LocalMoveTo(Axis.Y, height + HopHeight, RiseSeconds))
            .CallAt(start + RiseSeconds, () =>
            {
                if (!hasSimmered)
                    return;
                Sounds?.OnAudioEvent("legendaryLadderSimmer");
                Sounds?.OnAudioEvent("legendaryLadderSimmerEnd");
            })
            .CallAt(start + 3 * RiseSeconds, ShowAllPoints)
            .Insert(start + 5 * RiseSeconds, Place.LocalMoveTo(Axis.Y, height, RiseSeconds).Ease(Ease.InCubic));
    }

    private void ShowAllPoints()
    {
        _pointsToCome = 0;
        UpdateProperties();
    }
}
