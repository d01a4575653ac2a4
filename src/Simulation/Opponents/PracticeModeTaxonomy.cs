namespace Lexaloo.Simulation.Opponents;

/// <summary>Practice games are not tracked; these are the places where they would be.</summary>
public static class PracticeModeTaxonomy
{
    public static void TrackPlayMove(int score, int wordLength, string regionalLanguageCode) { }

    public static void TrackPassMove() { }

    public static void TrackSwapMove() { }
}
