using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Game;

/// <summary>Where one of the player's seven tiles lies, and why it last moved.</summary>
public readonly record struct TileState
{
    public TileState(GameboardTile? tile, int rackPosition)
    {
        (Tile, RackPosition) = (tile, rackPosition);
        LastAction = TileAction.Loaded;
        AutoZoomInGameboardPos = true;
    }

    /// <summary>None in a slot for which the bag had no tile left.</summary>
    public GameboardTile? Tile { get; private init; }

    // It lies in one of these places.
    public int? RackPosition { get; private init; }
    public Coord? BoardPosition { get; private init; }
    public int? SwapRackPosition { get; private init; }

    /// <summary>Where it lay when the others were dealt; none when it is new itself.</summary>
    public int? FormerRackPosition { get; init; }

    public TileAction LastAction { get; private init; }

    /// <summary>Its turn among the tiles that get extra points at once.</summary>
    public int? BoostIndex { get; private init; }

    /// <summary>The letter that a blank shows as soon as it lies on the board.</summary>
    public byte? ForceBlankTileLetterIndex { get; private init; }

    /// <summary>Whether the board comes nearer where the tile is put down.</summary>
    public bool AutoZoomInGameboardPos { get; private init; }

    /// <summary>The player holds it.</summary>
    public bool IsDragging { get; private init; }

    public bool Valid => Tile is not null;
    public bool IsOnRack => RackPosition is not null;
    public bool IsOnBoard => BoardPosition is not null;
    public bool IsOnSwapRack => SwapRackPosition is not null;

    /// <summary>A blank loses the letter that was chosen for it.</summary>
    public TileState MoveToRack(int position, TileAction action, bool isSwapRack, LocLetter? blankLetter)
    {
        if (Tile is { IsBlankTile: true } blank && blankLetter is not null)
            blank.LetterIndex = blankLetter.WordIndex;
        return new()
        {
            Tile = Tile,
            RackPosition = isSwapRack ? null : position,
            SwapRackPosition = isSwapRack ? position : null,
            LastAction = action,
            IsDragging = IsDragging,
        };
    }

    public TileState MoveToBoard(Coord position, bool autoZoomInGameboardPos, byte? forceBlankTileLetterIndex) =>
        new()
        {
            Tile = Tile,
            BoardPosition = position,
            AutoZoomInGameboardPos = autoZoomInGameboardPos,
            ForceBlankTileLetterIndex = forceBlankTileLetterIndex,
            IsDragging = IsDragging,
        };

    public TileState Resign() => this with { LastAction = TileAction.Resigned };

    public TileState UpdateDraggingStatus(bool isDragging) =>
        this with
        {
            LastAction = TileAction.None,
            IsDragging = isDragging,
        };

    /// <param name="tile">With its extra points.</param>
    public TileState SetAsBoosted(MoveType moveType, int index, GameboardTile tile) =>
        this with
        {
            Tile = tile,
            BoostIndex = index,
            LastAction = moveType switch
            {
                MoveType.TileBoostStreaks => TileAction.TileBoostStreaks,
                MoveType.SuperAbility => TileAction.SuperAbilityBoost,
                MoveType.PowerfulTile => TileAction.PowerfulTileBoost,
                MoveType.FireTile => TileAction.FireTileBoost,
                _ => TileAction.TileBoostPowerup,
            },
            ForceBlankTileLetterIndex = null,
            AutoZoomInGameboardPos = false,
        };

    /// <summary>The tile stays where it is.</summary>
    /// <param name="tile">The same one, as the game counts it now.</param>
    public TileState Renew(GameboardTile tile)
    {
        if (Tile is { IsBlankTile: true } blank)
            tile.LetterIndex = blank.LetterIndex;
        return this with { Tile = tile, LastAction = TileAction.None, BoostIndex = null };
    }

    public TileState UpdateBlankTileWithSelectedLetter(byte letterIndex)
    {
        Tile?.LetterIndex = letterIndex;
        return this with
        {
            LastAction = TileAction.None,
            BoostIndex = null,
            ForceBlankTileLetterIndex = null,
            AutoZoomInGameboardPos = false,
        };
    }
}
