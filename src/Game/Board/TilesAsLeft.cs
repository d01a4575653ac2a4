namespace Lexaloo.Game;

/// <summary>Where the player had his tiles when he left a board. Those on the board are for that turn only.</summary>
public sealed class TilesAsLeft
{
    public int TurnIndex { get; set; }

    /// <inheritdoc cref="GameboardState.IsWordConfirmed"/>
    public bool IsWordConfirmed { get; set; }

    /// <inheritdoc cref="GameboardState.IsOnlyFirstTileLaid"/>
    public bool IsOnlyFirstTileLaid { get; set; }

    public List<TileAsLeft> Tiles { get; set; } = [];
}
