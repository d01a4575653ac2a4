namespace Lexaloo.Board;

/// <summary>The colour that a power-up lays over a square.</summary>
public enum TileColorStatus
{
    None = 0,
    WordRadar = 1,
    WordRadarPlusLight = 2,
    WordRadarPlusDark = 3,
    WordClue = 4,
    WordClueSupercharge = 5,
}
