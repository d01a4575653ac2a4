/*
 * Translates a square's bonus type into a sprite name through a fixed table that is filled once
 * and only read afterwards. NameOf gives a name for any type, falling back to the blank square.
 */
using Lexaloo.Simulation.Board;
using static Lexaloo.Simulation.Board.BoardBonusTileType;

namespace Lexaloo.Board;

/// <summary>Which picture a square has in the atlas of all squares.</summary>
public static class BoardTileSprites
{
    private const string Blank = "blank";

    /// <summary>
    /// A new bonus type needs an entry here, or its squares look like plain ones.
    /// </summary>
    private static readonly Dictionary<BoardBonusTileType, string> Names = new()
    {
        [BoardBonusNone] = Blank,
        [BoardBonusMiddleClassic] = "middleClassic",
        [BoardBonusMiddleFast] = "middleFast",
        [BoardBonusDL] = "bonusDL",
        [BoardBonusTL] = "bonusTL",
        [BoardBonus4L] = "bonus4L",
        [BoardBonus5L] = "bonus5L",
        [BoardBonusDW] = "bonusDW",
        [BoardBonusTW] = "bonusTW",
        [BoardBonus4W] = "bonus4W",
        [BoardBonus5W] = "bonus5W",
        [BoardBonusTileBlocker] = "tileBlocker",
        [WordWheelEmptyCell] = "wordWheelEmptyCell",
        [BoardBonusPowerfulTile] = "powerfulTile",
        [BoardBonusFireTile] = "fireTile",
        [BoardBonusPointsPlus] = "pointsPlus",
        [BoardBonusMysteryTile] = "mysteryTile",
    };

    public static string NameOf(BoardBonusTileType type)
    {
        // A type without an entry logs an error at each call instead of throwing, as the indexer
        // would.
        if (Names.TryGetValue(type, out var name))
            return name;
        Log<BoardViewModelBase>.Error("Unsupported BoardBonusTileType: {0}", type);
        return Blank;
    }
}
