using Lexaloo.Common.Events;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>The rack, and the one on which tiles wait to be swapped.</summary>
public sealed partial class GameboardState
{
    /// <summary>For the next time that this game is on the board.</summary>
    internal TilesAsLeft? AsLeft { private get; set; }

    /// <summary>Lays the first rack out so that the player finds a word, or as he has left it.</summary>
    /// <param name="sortedTileWord">Its letters come first, in this order.</param>
    public void ReloadRackSorted(string? sortedTileWord)
    {
        ReloadRack();
        if (LayOutAsLeft() || string.IsNullOrEmpty(sortedTileWord))
            return;
        var waiting = Enumerable.Range(0, TileCount).Where(index => Tiles[index].Value.Valid).ToList();
        var sorted = new List<int>();
        foreach (var letter in sortedTileWord)
        {
            var index = waiting.FindIndex(index => IsLetter(Tiles[index].Value.Tile!, letter));
            if (index < 0)
                continue;
            sorted.Add(waiting[index]);
            waiting.RemoveAt(index);
        }
        foreach (var (slot, index) in sorted.Concat(waiting).Index())
            SendToRack(index, slot, TileAction.Loaded, isSwapRack: false);
    }

    public void MoveTileToRack(int tileIndex, bool isSwapRack, int? slotIndex, TileAction tileAction)
    {
        if (SlotOf(Tiles[tileIndex].Value, isSwapRack) is null)
            SendToRack(tileIndex, slotIndex ?? FindEmptyRackSlot(isSwapRack), tileAction, isSwapRack);
    }

    /// <summary>Has the others move aside for a tile over the rack.</summary>
    /// <param name="isDropping">The tile takes the place.</param>
    public void EnsureRackSlotForTile(int rackPos, int tileIndex, bool isSwapRack, bool isDropping)
    {
        if (FindNearestEmptySlot(rackPos, tileIndex, isSwapRack) is { } empty)
        {
            for (var step = Math.Sign(rackPos - empty); empty != rackPos; empty += step)
                SendToRack(IndexAt(empty + step, isSwapRack), empty, TileAction.Shifted, isSwapRack);
        }
        var own = SlotOf(Tiles[tileIndex].Value, isSwapRack);
        if (!isDropping && (own is null || own == rackPos))
            return;
        _haptics?.Impact();
        SendToRack(tileIndex, rackPos, TileAction.Shifted, isSwapRack);
    }

    /// <summary>Where each tile lies on the rack.</summary>
    public int?[] RememberSlots() => [.. States.Select(static state => state.RackPosition)];

    /// <summary>A tile that has only crossed the rack leaves the others as they were.</summary>
    public void ReturnToSlots(int?[] slots)
    {
        foreach (var (index, slot) in slots.Index())
            if (slot is { } own && Tiles[index].Value.RackPosition is { } now && now != own)
                SendToRack(index, own, TileAction.Shifted, isSwapRack: false);
    }

    /// <summary>The first one; -1 when there is none.</summary>
    public int FindEmptyRackSlot(bool isSwapRack) =>
        Enumerable.Range(0, TileCount).FirstOrDefault(slot => IndexAt(slot, isSwapRack) < 0, -1);

    public bool IsRackSlotEmpty(int slotIndex, int tileToIgnore, bool isSwapRack)
    {
        var index = IndexAt(slotIndex, isSwapRack);
        return index < 0 || index == tileToIgnore;
    }

    public List<GameboardTile> GetTilesOnSwapRack() =>
        [
            .. States
                .Where(static state => state.IsOnSwapRack)
                .Select(static state => state.Tile)
                .OfType<GameboardTile>(),
        ];

    public bool HasEnoughTilesInBagToSwap(int minTilesRequired) =>
        Simulation.RemainingTileCount > 0
        && Simulation.RemainingTileCount >= Math.Max(minTilesRequired, GetTilesOnSwapRack().Count);

    /// <returns>Whether there was anything to take back.</returns>
    public bool RecallTiles(bool isLocalPlayerAction)
    {
        var count = 0;
        for (var index = 0; index < TileCount; index++)
        {
            if (Tiles[index].Value.IsOnRack)
                continue;
            SendToRack(index, FindEmptyRackSlot(isSwapRack: false), TileAction.Recalled, isSwapRack: false);
            count++;
        }
        if (count == 0)
            return false;
        GameEventBus.Instance.Dispatch(new GameBoardTilesRecalledEvent(count, isLocalPlayerAction));
        GameboardTaxonomy.TrackRecallAction(Simulation.Game.Id);
        return true;
    }

    /// <summary>Takes tiles back from the board; if none lie there, mixes the rack.</summary>
    public void ShuffleOrRecallTiles()
    {
        if (RecallTiles(isLocalPlayerAction: true))
            return;
        int[] held = [.. Enumerable.Range(0, TileCount).Where(index => Tiles[index].Value.Valid)];
        var slots = Enumerable.Range(0, held.Length).ToArray();
        _random.Shuffle(slots);
        foreach (var (index, slot) in held.Zip(slots))
            SendToRack(index, slot, TileAction.Shuffled, isSwapRack: false);
        GameboardTaxonomy.TrackShuffleAction(Simulation.Game);
    }

    /// <summary>What hasn't been laid out yet stays as it was.</summary>
    internal TilesAsLeft Leave() =>
        AsLeft
        ?? new()
        {
            TurnIndex = Simulation.LastTurnIndex,
            IsWordConfirmed = IsWordConfirmed,
            IsOnlyFirstTileLaid = IsOnlyFirstTileLaid,
            Tiles = [.. States.Select(TileAsLeft.Of)],
        };

    /// <returns>The word that lay there, if it still may.</returns>
    internal List<TileMove> LayWordAsLeft()
    {
        ReloadRackSorted(null);
        for (var index = 0; index < TileCount; index++)
            if (Tiles[index].Value.ForceBlankTileLetterIndex is { } letter)
                UpdateBlankTileWithSelectedTile(index, letter);
        return GetStagedMoveState() == StagedMoveState.ValidPlacement && GetInvalidWords().Count == 0
            ? GetStagedMove()
            : [];
    }

    /// <returns>False when he has other tiles by now.</returns>
    private bool LayOutAsLeft()
    {
        (var left, AsLeft) = (AsLeft, null);
        if (
            left is null
            || !left
                .Tiles.Select(static tile => tile.Id)
                .SequenceEqual(States.Select(static state => state.Tile?.TileBagIndex))
        )
            return false;
        var free = new Queue<int>(
            Enumerable.Range(0, TileCount).Except(left.Tiles.Select(static tile => tile.Slot).OfType<int>())
        );
        foreach (var (index, tile) in left.Tiles.Index())
            SendToRack(index, tile.Slot ?? free.Dequeue(), TileAction.Loaded, isSwapRack: false);
        foreach (var (index, tile) in left.Tiles.Index())
            if (
                tile.Square is { } square
                && left.TurnIndex == Simulation.LastTurnIndex
                && !IsBoardSpaceOccupied(square)
                && tile.Letter != BlankLetter.WordIndex
            )
                MoveTileToBoard(
                    index,
                    square,
                    autoZoomInGameboardPos: false,
                    Tiles[index].Value.Tile!.IsBlankTile ? tile.Letter : null
                );
        _isFirstTileLaid = left.IsOnlyFirstTileLaid;
        return true;
    }

    /// <summary>Played tiles are gone, and none come for them. The others stay as they lie, or come back.</summary>
    private void KeepRack()
    {
        var held = Simulation.GetLocalPlayerTileRack().Tiles;
        foreach (var tile in Tiles.Where(tile => tile.Value.IsOnBoard && !held.Contains(tile.Value.Tile)))
            tile.Value = new(null, FindEmptyRackSlot(isSwapRack: false));
        RecallTiles(isLocalPlayerAction: false);
    }

    private static int? SlotOf(TileState state, bool isSwapRack) =>
        isSwapRack ? state.SwapRackPosition : state.RackPosition;

    // None where nothing has to move, or nothing can. With equal ways the right side wins.
    private int? FindNearestEmptySlot(int rackPos, int tileIndex, bool isSwapRack)
    {
        if (IsRackSlotEmpty(rackPos, tileIndex, isSwapRack))
            return null;
        return Enumerable
            .Range(1, TileCount - 1)
            .SelectMany(distance => (int[])[rackPos + distance, rackPos - distance])
            .Where(slot => slot is >= 0 and < TileCount && IsRackSlotEmpty(slot, tileIndex, isSwapRack))
            .Select(static slot => (int?)slot)
            .FirstOrDefault();
    }

    /// <summary>Of the tile in that slot; -1 for an empty one.</summary>
    private int IndexAt(int slot, bool isSwapRack) =>
        Array.FindIndex(Tiles, tile => SlotOf(tile.Value, isSwapRack) == slot);

    private void SendToRack(int tileIndex, int slot, TileAction action, bool isSwapRack) =>
        Tiles[tileIndex].Value = Tiles[tileIndex].Value.MoveToRack(slot, action, isSwapRack, BlankLetter);

    private bool IsLetter(GameboardTile tile, char letter) =>
        string.Equals(
            Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)?.Text,
            $"{letter}",
            StringComparison.CurrentCultureIgnoreCase
        );
}
