namespace Lexaloo.Game;

/// <summary>What a player can do each day beside his games.</summary>
public enum GameModeCardType
{
    None = 0,
    SoloSeries = 1,
    DailyWordPlay = 2,
    ClubsDailyPuzzle = 3,
    WordSearch = 4,
    Crosswords = 5,
}
