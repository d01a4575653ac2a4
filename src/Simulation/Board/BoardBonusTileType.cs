namespace Lexaloo.Simulation.Board;

/// <summary>What a square does; the numbers are also those of a layout that the back end sends.</summary>
public enum BoardBonusTileType
{
    BoardBonusNone = 0,
    BoardBonusMiddleClassic = 1,
    BoardBonusMiddleFast = 2,
    BoardBonusDL = 3,
    BoardBonusTL = 4,
    BoardBonus4L = 5,
    BoardBonus5L = 6,
    BoardBonusDW = 7,
    BoardBonusTW = 8,
    BoardBonus4W = 9,
    BoardBonus5W = 10,
    BoardBonusTileBlocker = 11,
    WordWheelEmptyCell = 12,
    BoardBonusPowerfulTile = 15,
    BoardBonusFireTile = 16,
    BoardBonusPointsPlus = 17,
    BoardBonusMysteryTile = 20,
}
