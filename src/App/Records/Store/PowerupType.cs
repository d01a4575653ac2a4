/*
 * Numbers the kinds of powerups; each ProtoPowerupSettings names one as its PowerupType.
 */
namespace Lexaloo.App;

public enum PowerupType
{
    WordRadar = 0,
    SwapPlus = 1,
    WordClue = 2,
    HindSight = 3,
    Tileboost = 4,
    TimedWordRadar = 5,
    TimedSwapPlus = 6,
    TileFreeze = 7,
    TimedWordClue = 8,
    TimedHindSight = 9,
}
