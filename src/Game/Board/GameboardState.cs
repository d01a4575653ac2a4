using Brisko.ObservableFramework;
using Lexaloo.Common.Events;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Game;

/// <summary>
/// The game on the screen as the player handles it: where the seven tiles lie, what the staged ones are worth, and what is
/// played. The simulation knows nothing of all that until a move is played.
/// </summary>
public sealed partial class GameboardState
{
    public const int TileCount = 7;

    private readonly IMovesManager _movesManager;
    private readonly IHapticsManager? _haptics;
    private readonly Random _random;
    private readonly Dictionary<string, string> _extraMoveData = [];
    private StagedMoveInfo _prevStagedMoveInfo = StagedMoveInfo.None;

    /// <param name="haptics">None where nothing vibrates.</param>
    /// <param name="random">Shuffles the rack.</param>
    public GameboardState(
        GameSimulation simulation,
        GameboardNavigationRouteParameters parameters,
        IMovesManager movesManager,
        IHapticsManager? haptics,
        Random random
    )
    {
        Simulation = simulation;
        GameboardNavigationRouteParameters = parameters;
        (_movesManager, _haptics, _random) = (movesManager, haptics, random);
        Tiles = [.. LoadTiles().Select(state => new Observable<TileState>(state, TileStateComparer.Instance))];
    }

    /// <summary>Played tiles are drawn as one shape; else each by itself.</summary>
    public static bool BoardMeldingEnabled { get; set; } = true;

    public GameSimulation Simulation { get; }

    public GameboardNavigationRouteParameters GameboardNavigationRouteParameters { get; }

    /// <summary>Each is the same tile from one reload to the next, wherever it lies. Those without a tile come last.</summary>
    public Observable<TileState>[] Tiles { get; }

    /// <summary>The player may act.</summary>
    public Observable<bool> Interactable { get; } = new(false);

    public Observable<BoardZoomState> ZoomedIn { get; } = new(BoardZoomState.ZoomedOut);

    public GameType GameType => Simulation.Game.GameType;
    public bool IsMoveStaged => States.Any(static state => state.IsOnBoard);
    public bool IsSwapInProgress => States.Any(static state => state.IsOnSwapRack);
    public bool IsTileDragging => States.Any(static state => state.IsDragging);
    public int NumTilesOnBoard => States.Count(static state => state.IsOnBoard);
    public LocLetter BlankLetter => Simulation.LocLanguage.GetBlankLetter();
    public bool IsZoomedIn => ZoomedIn.Value == BoardZoomState.ZoomedIn;

    private IEnumerable<TileState> States => Tiles.Select(static tile => tile.Value);

    /// <summary>The player's letters, which lie there as the game deals them.</summary>
    public void ReloadRack()
    {
        var slots = States
            .Where(static state => state is { Valid: true, IsOnRack: true })
            .ToDictionary(static state => state.Tile!.TileBagIndex, static state => state.RackPosition);
        foreach (var (tile, state) in Tiles.Zip([.. LoadTiles()]))
            tile.Value = state with
            {
                FormerRackPosition = state.Tile is { } same ? slots.GetValueOrDefault(same.TileBagIndex) : null,
            };
    }

    /// <summary>The game went on without the player.</summary>
    public void OnGameChanged()
    {
        if (HasLaidLastWord)
            KeepRack();
        else
            ReloadChangedRack();
        TriggerSimulationChangedEvent(
            Simulation.IsGameOver ? SimulationUpdateReason.GameOver
            : Simulation.Game.Users.Count > 1 && Simulation.IsLocalPlayersTurn ? SimulationUpdateReason.OpponentMadeMove
            : SimulationUpdateReason.PlayerMadeMove
        );
    }

    /// <summary>The back end has added to a move what nobody here could know, such as a surprise under a tile.</summary>
    public void Replay()
    {
        Simulation.StepToTurn(Simulation.LastTurnIndex);
        var boosts = Simulation
            .MoveHistories.Reverse()
            .TakeWhile(static step => MoveUtils.IsVadevIdevePartialMove(step.MoveType))
            .ToArray();
        var boosted = boosts.SelectMany(static step => step.BoostedPieces).Select(static tile => tile.TileBagIndex);
        var others = Simulation.GetLocalPlayerTileRack().Tiles.ExceptBy(boosted, static tile => tile.TileBagIndex);
        foreach (var same in others.ToArray())
            if (Array.Find(Tiles, tile => tile.Value.Tile?.TileBagIndex == same.TileBagIndex) is { } tile)
                tile.Value = tile.Value.Renew(same);
        foreach (var step in boosts)
            BoostTiles(step.MoveType, step.BoostedPieces);
        TriggerSimulationChangedEvent(SimulationUpdateReason.Unknown);
    }

    /// <summary>Tiles that the player keeps aren't dealt anew.</summary>
    public void ReloadChangedRack()
    {
        if (States.Select(static state => state.Tile).SequenceEqual(LoadTiles().Select(static state => state.Tile)))
            RecallTiles(isLocalPlayerAction: false);
        else
            ReloadRack();
    }

    public void TriggerSimulationChangedEvent(SimulationUpdateReason reason)
    {
        Simulation.CheckBoostsOfNewTurn();
        Simulation.LastSimulationUpdateReason = reason;
        GameEventBus.Instance.Dispatch(new SimulationChangedEvent(Simulation, reason));
    }

    /// <summary>Nobody looks whether the square is free.</summary>
    public void MoveTileToBoard(
        int tileIndex,
        Coord coord,
        bool autoZoomInGameboardPos,
        byte? forceBlankTileLetterIndex = null
    )
    {
        _isFirstTileLaid = false;
        Tiles[tileIndex].Value = Tiles[tileIndex]
            .Value.MoveToBoard(coord, autoZoomInGameboardPos, forceBlankTileLetterIndex);
    }

    public void UpdateBlankTileWithSelectedTile(int tileIndex, byte letterIndex) =>
        Tiles[tileIndex].Value = Tiles[tileIndex].Value.UpdateBlankTileWithSelectedLetter(letterIndex);

    /// <summary>The blank that got no letter goes back.</summary>
    public void CancelBlankTileSelection(int tileIndex) =>
        SendToRack(tileIndex, FindEmptyRackSlot(isSwapRack: false), TileAction.Recalled, isSwapRack: false);

    /// <summary>A tile lies there, played or staged.</summary>
    public bool IsBoardSpaceOccupied(Coord coord) =>
        Simulation.IsOccupied(coord) || States.Any(state => state.BoardPosition == coord);

    /// <summary>What the next words carry along, such as a sticker. Whoever sets it takes it back.</summary>
    public void SetExtraMoveData(string key, string value) => _extraMoveData[key] = value;

    public string? GetExtraMoveData(string key) => _extraMoveData.GetValueOrDefault(key);

    public void RemoveExtraMoveData(string key) => _extraMoveData.Remove(key);

    /// <summary>Marks the tiles to which the last move gave points.</summary>
    public void BoostTiles(MoveType moveType)
    {
        if (
            moveType is MoveType.TileBoostStreaks or MoveType.TileBoostPowerup
            && Simulation.GetLastMoveForPlayer(Simulation.UserWhoseTurnItIs) is { } last
        )
            Boost(moveType, last.BoostedPieces);
    }

    /// <summary>Marks these tiles, which take the places of the same ones without points.</summary>
    public void BoostTiles(MoveType moveType, IReadOnlyList<GameboardTile> boostedTiles)
    {
        if (moveType is MoveType.SuperAbility or MoveType.PowerfulTile or MoveType.FireTile)
            Boost(moveType, boostedTiles);
    }

    private void Boost(MoveType moveType, IReadOnlyList<GameboardTile> boostedTiles)
    {
        var index = 0;
        foreach (var tile in Tiles)
        {
            if (boostedTiles.FirstOrDefault(IsSame) is { } boosted)
                tile.Value = tile.Value.SetAsBoosted(moveType, index++, boosted);

            bool IsSame(GameboardTile other) => other.TileBagIndex == tile.Value.Tile?.TileBagIndex;
        }
    }

    private IEnumerable<TileState> LoadTiles()
    {
        var rack = Simulation.GetLocalPlayerTileRack().Tiles;
        return Enumerable.Range(0, TileCount).Select(slot => new TileState(rack.ElementAtOrDefault(slot), slot));
    }
}
