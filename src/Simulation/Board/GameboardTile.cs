using Lexaloo.Common.Identifiers;

namespace Lexaloo.Simulation.Board;

/// <summary>A letter tile. The same object travels from the bag to a rack and onto the board.</summary>
public sealed class GameboardTile : IEquatable<GameboardTile>
{
    /// <summary>The step of a hot tile that has just cooled down.</summary>
    public const int CooledStep = 1;

    public GameboardTile() { }

    public GameboardTile(int tileId, byte letter, int score)
    {
        TileBagIndex = tileId;
        LetterIndex = letter;
        RawScore = score;
    }

    /// <summary>The tile's id: its place in the full bag; -1 marks an empty square.</summary>
    public int TileBagIndex { get; set; } = -1;

    /// <summary>A blank carries the blank's letter until it is played, then the chosen one.</summary>
    public byte LetterIndex { get; set; }

    public HqxId UserId { get; set; }
    public int PlayerIndex { get; set; } = -1;
    public int RoundPlayed { get; set; } = -1;

    public int BoostPoints { get; set; }
    public int LimitedBoostPoints { get; set; }
    public int AbilityPoints { get; set; }
    public int UpgradeLetterAbilityCount { get; set; }
    public int UpgradeLetterStep { get; set; }
    public int UpgradeLetterPointsPerTurn { get; set; }
    public int SimmerCount { get; set; }
    public int SimmerStep { get; set; }
    public int SimmerPointsPerTurn { get; set; }
    public int NumTimesBoosted { get; set; }
    public bool IsStreaksTileBoosted { get; set; }
    public bool IsPowerupTileBoosted { get; set; }
    public bool IsSuperAbilityBoosted { get; set; }
    public bool IsPowerfulTileBoosted { get; set; }
    public int FireTileBoostStep { get; set; }

    /// <summary>The letter's points when the tile was made; 0 means a blank.</summary>
    public int RawScore { get; set; }

    public bool IsBlankTile => RawScore == 0;
    public bool IsOccupied => TileBagIndex != -1;
    public bool IsEmpty => TileBagIndex == -1;

    /// <summary>What the tile counts with its boosts; writing it sets the raw score alone.</summary>
    public int Score
    {
        get => RawScore + BoostPoints + LimitedBoostPoints + AbilityPoints;
        set => RawScore = value;
    }

    public void AddScoreBoost(int boost)
    {
        BoostPoints += boost;
        NumTimesBoosted++;
    }

    public void AddLimitedScoreBoost(int boost)
    {
        LimitedBoostPoints += boost;
        NumTimesBoosted++;
    }

    public void RemoveLimitedScoreBoost(int boost)
    {
        LimitedBoostPoints -= boost;
        NumTimesBoosted--;
    }

    public void AddUpgradeLetterAbilityPoints(int amount, int upgradeLetterSum)
    {
        UpgradeLetterStep = 1;
        UpgradeLetterPointsPerTurn = upgradeLetterSum;
        AbilityPoints += amount;
        UpgradeLetterAbilityCount++;
    }

    public void AddSimmerAbilityPoints(int amount, int simmerPointSum)
    {
        SimmerStep = 1;
        SimmerPointsPerTurn = simmerPointSum;
        AbilityPoints += amount;
        SimmerCount++;
    }

    public void ResetBoost()
    {
        BoostPoints = 0;
        LimitedBoostPoints = 0;
        AbilityPoints = 0;
        UpgradeLetterAbilityCount = 0;
        UpgradeLetterStep = 0;
        UpgradeLetterPointsPerTurn = 0;
        SimmerCount = 0;
        SimmerStep = 0;
        SimmerPointsPerTurn = 0;
        NumTimesBoosted = 0;
        IsStreaksTileBoosted = false;
        IsPowerupTileBoosted = false;
        IsSuperAbilityBoosted = false;
        IsPowerfulTileBoosted = false;
        FireTileBoostStep = -1;
    }

    public void ResetLimitedBoost()
    {
        LimitedBoostPoints = 0;
        FireTileBoostStep = -1;
    }

    /// <summary>A copy without the boosts that last a limited number of turns.</summary>
    public static GameboardTile Duplicate(GameboardTile tile) =>
        new(tile.TileBagIndex, tile.LetterIndex, tile.RawScore)
        {
            UserId = tile.UserId,
            PlayerIndex = tile.PlayerIndex,
            RoundPlayed = tile.RoundPlayed,
            BoostPoints = tile.BoostPoints,
            AbilityPoints = tile.AbilityPoints,
            UpgradeLetterAbilityCount = tile.UpgradeLetterAbilityCount,
            SimmerCount = tile.SimmerCount,
            SimmerStep = tile.SimmerStep,
            SimmerPointsPerTurn = tile.SimmerPointsPerTurn,
            IsStreaksTileBoosted = tile.IsStreaksTileBoosted,
            IsPowerupTileBoosted = tile.IsPowerupTileBoosted,
            IsSuperAbilityBoosted = tile.IsSuperAbilityBoosted,
            IsPowerfulTileBoosted = tile.IsPowerfulTileBoosted,
            FireTileBoostStep = tile.FireTileBoostStep,
        };

    /// <summary>Two blanks are equal whatever letters they carry.</summary>
    public bool Equals(GameboardTile? other) =>
        other != null
        && TileBagIndex == other.TileBagIndex
        && (LetterIndex == other.LetterIndex || (IsBlankTile && other.IsBlankTile))
        && Score == other.Score
        && UserId == other.UserId
        && PlayerIndex == other.PlayerIndex
        && RoundPlayed == other.RoundPlayed
        && BoostPoints == other.BoostPoints
        && AbilityPoints == other.AbilityPoints;

    public override bool Equals(object? obj) => Equals(obj as GameboardTile);

    // Every field can change while the tile is in a collection.
    public override int GetHashCode() => -1;
}
