/*
 * Turns changes of a tile's state into motion. OnStateChanged first settles a drag or a choice
 * that the new state ends, then lets the tile fall, lie on a square or go to its rack slot, where
 * the last action decides how. These ways put the tile under its new parent before they measure or
 * move anything. Their steps run in a sequence from CreateSequence, which ends the one before it
 * and keeps the tile's flag in TileRackStable off meanwhile. While the player holds the tile, the
 * pointer moves it and state changes start no motion here.
 */
using System.Numerics;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>How the tile goes where the board's state says: each reason has its own way.</summary>
public sealed partial class TileViewModel
{
    private const float ShiftSeconds = 0.1f;
    private const float TappedHeight = 9;
    private const float DropSeconds = 0.12f;

    private static readonly Vector3 Squash = new(1.2f, 0.8f, 1);

    private Sequence? _sequence;

    /// <summary>Units a second.</summary>
    [Set]
    public float ReturnToRackSpeed { get; set; } = 1500;

    [Set]
    public float ShuffleTimeScale { get; set; } = 1.5f;

    private static ISoundSystem? Sounds => ModelRoot?.Find<ISoundSystem>();

    private static IHapticsManager? Haptics => ModelRoot?.Find<IHapticsManager>();

    /// <summary>
    /// One bit for each tile: index 3 gives 8, which is AnimatingTile3.
    /// </summary>
    private TileAnimationDisabler Flag => (TileAnimationDisabler)(1 << TileIndex);

    /// <summary>
    /// A chosen tile rests 9 units higher, so whatever ends at this position keeps it raised.
    /// Without a rack or swap rack position, slot 0 stands in.
    /// </summary>
    private Vector2 SlotPosition =>
        Rack.GetSlotPosition(State.RackPosition ?? State.SwapRackPosition ?? 0)
        + new Vector2(0, IsChosen ? TappedHeight : 0);

    private static float Chance => Random.NextSingle();

    // What only looks different needs no surprise from run to run.
    private static readonly Random Random = new(1);

    private void OnStateChanged(object? sender, Observable<TileState>.ModifiedEventArgs e)
    {
        var state = e.NewValue;
        // Dealt anew or gone from the rack: the hand is empty.
        if (_isHeld && !state.IsDragging)
            LetGo();
        // He has chosen another letter than the one that comes now.
        if (_isTapped && state.Tile?.TileBagIndex != e.OldValue.Tile?.TileBagIndex)
            GameboardViewModel.ChooseSquare(null);
        // A sequence started now would pull against the pointer, which Follow applies each frame.
        if (_isHeld)
        {
            NotifyPlace();
            return;
        }
        var getsBetter = state is { IsOnRack: true, LastAction: >= TileAction.TileBoostPowerup };
        // Found before the tile moves, because Load and EndLoad go by it and Rise zeroes the steps
        // that it comes from.
        _pointsToCome = FindPointsToCome();
        // GetBetter calls UpdateProperties itself in mid-hop, so the new worth doesn't show early.
        if (!getsBetter)
            UpdateProperties();
        if (!state.Valid)
        {
            // Ends the running motion before the scale is set; completing it afterwards could
            // bring the tile back to full size.
            CreateSequence();
            Place.LocalScale = Vector3.Zero;
            return;
        }
        if (state.LastAction == TileAction.Resigned)
            Fall();
        else if (state.BoardPosition is { } coord)
            LieOn(coord);
        else
            GoToRack(state.LastAction);
    }

    private void GoToRack(TileAction action)
    {
        PutInto(Rack.RackTiles!);
        UpdateDeluxeTileAnimationState(DeluxeTileAnimationState.Idle);
        switch (action)
        {
            case TileAction.Loaded:
                Load();
                break;
            case TileAction.Shuffled:
                Hop();
                break;
            case TileAction.Recalled:
                // Measured after PutInto, so both points are in the rack's coordinates. At 1500
                // units a second, 600 units take 0.4 s; anything under 150 units takes the minimum
                // of 0.1 s.
                var way = Vector2.Distance(Place.LocalPosition.AsVector2(), SlotPosition);
                GoToSlot(MathF.Max(way / ReturnToRackSpeed, ShiftSeconds), squashes: true);
                break;
            case TileAction.Shifted:
                GoToSlot(ShiftSeconds);
                break;
            case >= TileAction.TileBoostPowerup:
                GetBetter();
                break;
        }
    }

    /// <summary>
    /// The scale returns to 1 within 0.1 s even on a long way, since the tile may come from the
    /// board in another size. Squashing adds 0.25 s after arrival.
    /// </summary>
    private void GoToSlot(float seconds, bool squashes = false)
    {
        var sequence = CreateSequence()
            .Append(Place.LocalMoveTo(new Vector3(SlotPosition, 0), seconds).Ease(Ease.OutQuart))
            .Join(Place.ScaleTo(1, MathF.Min(seconds, ShiftSeconds)).Ease(Ease.Linear));
        if (squashes)
            sequence
                .Append(Place.ScaleTo(Squash, 0.1f).Ease(Ease.OutCubic))
                .Append(Place.ScaleTo(1, 0.15f).Ease(Ease.OutSine));
    }

    /// <summary>New tiles come up one after the other. Those that the player keeps only close up.</summary>
    private void Load()
    {
        PlayLoadSound();
        // Sliding skips EndLoad, which has nothing left to do here: no points are waiting and the
        // initial load is already marked.
        if (State.FormerRackPosition is { } slot && _pointsToCome == 0 && _coordinator!.InitialLoadComplete.Value)
        {
            Place.LocalPosition = new(Rack.GetSlotPosition(slot), 0);
            Place.LocalScale = Vector3.One;
            GoToSlot(ShiftSeconds);
            return;
        }
        var place = SlotPosition;
        // Tile 6 starts 0.48 s into the sequence, after the six others.
        var start = TileIndex * 0.08f;
        var depth = float.Lerp(65, 146, Chance);
        Place.LocalPosition = new(place.X, place.Y - depth, 0);
        Place.LocalScale = Vector3.Zero;
        var sequence = CreateSequence();
        sequence.TimeScale = 1.1f;
        sequence
            .Insert(start, Place.ScaleTo(1, 0.15f).Ease(Ease.OutQuad))
            .Insert(start, Place.LocalMoveTo(Axis.Y, place.Y, 0.3f).Ease(Ease.OutBack))
            .Insert(start + 0.2f, Place.ScaleTo(new Vector3(1.1f, 0.9f, 1), 0.03f).Ease(Ease.OutSine))
            .Insert(start + 0.3f, Place.ScaleTo(1, 0.4f).Ease(Ease.OutElastic));
        // Added last, because Rise starts from the duration that the sequence has so far.
        if (_pointsToCome > 0)
            Rise(sequence, place.Y);
        sequence.WhenComplete(EndLoad);
    }

    /// <summary>
    /// Rise has normally shown the points by now and set them to 0; any still waiting are shown
    /// here. The tile with the last index speaks for the whole rack.
    /// </summary>
    private void EndLoad()
    {
        if (_pointsToCome > 0)
            ShowAllPoints();
        if (TileIndex == GameboardState.TileCount - 1)
            _coordinator!.MarkInitialRackLoadComplete();
    }

    /// <summary>
    /// Tile 0 plays one sound for the whole rack and uses up the request, which Fall renews. With
    /// seven valid tiles the sound is "tileLoad7".
    /// </summary>
    private void PlayLoadSound()
    {
        if (TileIndex != 0 || !_coordinator!.ShouldQueueRackReloadAudio)
            return;
        _coordinator.ShouldQueueRackReloadAudio = false;
        Sounds?.OnAudioEvent($"tileLoad{_gameboardState!.Tiles.Count(static tile => tile.Value.Valid)}");
    }

    private void Hop()
    {
        var place = SlotPosition;
        var start = Chance * 0.15f;
        // Between 25 and 87.5 units. The way sideways takes as long as rise and fall together, so
        // the tile lands in its slot at start + 0.75 and squashes there.
        var height = 50 * float.Lerp(0.5f, 1.75f, Chance);
        var sequence = CreateSequence();
        sequence.TimeScale = ShuffleTimeScale;
        sequence
            .Insert(start, Place.ScaleTo(Squash, 0.2f).Ease(Ease.InCubic))
            .Insert(start + 0.2f, Place.ScaleTo(1, 0.1f).Ease(Ease.OutSine))
            .Insert(start + 0.25f, Place.LocalMoveTo(Axis.X, place.X, 0.5f).Ease(Ease.Linear))
            .Insert(start + 0.25f, Place.LocalMoveTo(Axis.Y, place.Y + height, 0.25f).Ease(Ease.OutQuad))
            .Insert(start + 0.5f, Place.LocalMoveTo(Axis.Y, place.Y, 0.25f).Ease(Ease.InCubic))
            .Insert(start + 0.75f, Place.ScaleTo(Squash, 0.09f).Ease(Ease.OutCubic))
            .Insert(start + 0.84f, Place.ScaleTo(1, 0.15f).Ease(Ease.OutSine));
    }

    /// <summary>The player gave up, and all tiles fall off the table.</summary>
    private void Fall()
    {
        _coordinator!.ShouldQueueRackReloadAudio = true;
        PutInto(Rack.RackTiles!);
        var start = Chance * 0.15f;
        // Read after PutInto: a tile from the board needs its height in the rack's coordinates.
        var y = Place.LocalPosition.Y;
        var height = 50 * float.Lerp(0.5f, 1.75f, Chance);
        // The tiles fan out: index 0 turns by 30 degrees, index 3 by none, index 6 by -30.
        var turn = 30 - 60f * TileIndex / (GameboardState.TileCount - 1);
        CreateSequence()
            .Insert(start, Place.ScaleTo(Squash, 0.2f).Ease(Ease.OutCubic))
            .Insert(start + 0.2f, Place.ScaleTo(1, 0.1f).Ease(Ease.OutCubic))
            .Insert(start + 0.3f, Place.LocalMoveTo(Axis.Y, y + height, 0.3f).Ease(Ease.OutCubic))
            .Insert(start + 0.5f, Place.TurnTo(new Vector3(0, 0, turn), 0.8f).Ease(Ease.OutQuad))
            .Insert(start + 0.6f, Place.LocalMoveTo(Axis.Y, y + height - 1000, 0.6f).Ease(Ease.InCubic));
    }

    private void LieOn(Coord coord)
    {
        // Asked before PutInto changes the parent. A tile that already lies on the board moves
        // without the drop animation or the zoom.
        var isNew = Object.Parent != Board.Tiles!.Object;
        PutInto(Board.Tiles);
        CreateSequence()
            .Append(Place.LocalMoveTo(new Vector3(Board.GetLocalPositionForCoord(coord), 0), DropSeconds))
            .Join(Place.ScaleTo(Board.GetScaleOf(Box!), DropSeconds).Ease(Ease.OutBack));
        if (isNew)
            UpdateDeluxeTileAnimationState(DeluxeTileAnimationState.Drop);
        if (isNew && State.AutoZoomInGameboardPos)
            Board.ZoomIn(coord);
    }

    /// <summary>A way that it is on ends first, as it counts in the place where it began.</summary>
    private void PutInto(Box place)
    {
        _sequence?.Kill(complete: true);
        // The tile stays where it is seen, and the next motion starts from there.
        Object.MoveTo(place.Object, keepWorld: true);
    }

    /// <summary>Whatever it was doing is done. Until the new sequence ends, the rack isn't at rest.</summary>
    private Sequence CreateSequence()
    {
        // Killing comes before Disable, because the old sequence's callback enables the flag
        // again.
        _sequence?.Kill(complete: true);
        // Takes back the turn that Fall leaves.
        Place.LocalEuler = Vector3.Zero;
        _coordinator!.TileRackStable.Disable(Flag);
        var sequence = _sequence = new Sequence();
        sequence.WhenKilled(() =>
        {
            // A sequence that has been replaced must not report rest while its successor still
            // runs.
            if (_sequence == sequence)
                _coordinator.TileRackStable.Enable(Flag);
        });
        return sequence;
    }
}
