using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Moves;

/// <summary>What the simulation keeps of every applied move and power-up step.</summary>
public sealed class MoveHistory
{
    public MoveType MoveType { get; init; }
    public int PlayerIndex { get; init; }

    /// <summary>The words formed, the main word first.</summary>
    public IReadOnlyList<string> Words { get; init; } = [];

    public string? MainWordMade { get; init; }
    public int Score { get; init; }

    /// <summary>What abilities added after the move; the score holds it.</summary>
    public int PostMoveBonusScore { get; init; }

    public int MoveScoreBeforeAnyPostMoveAbilities { get; init; }
    public IReadOnlyList<TileMove> PieceMoves { get; init; } = [];

    /// <summary>The tiles given back.</summary>
    public IReadOnlyList<GameboardTile> SwappedPieces { get; init; } = [];

    public IReadOnlyList<GameboardTile> BoostedPieces { get; init; } = [];
    public IReadOnlyList<GameboardTile> LocalPlayerTileRack { get; init; } = [];
    public string StickerIdentifier { get; init; } = "";

    /// <summary>What mystery squares turned into.</summary>
    public IReadOnlyDictionary<Coord, BoardBonusTileType>? MysteryTileResults { get; init; }
}
