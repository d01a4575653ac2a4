using Lexaloo.Clubs;

namespace Lexaloo.Bench;

/// <summary>The puzzle of the day: from the tap to the board, a row that turns, and rest.</summary>
internal static class PuzzleBench
{
    public static void Run()
    {
        using var app = new DrawnApp("DailyPuzzleSamples/ModeCard");
        var puzzle = app.Root.GuildsDailyPuzzleManager;
        app.PrintTime("daily puzzle: from the tap to the board", app.Root.GuildsDailyPuzzleUIManager.Open, () =>
            app.Has("PuzzleRow_06")
        );
        foreach (var letter in puzzle.CurrentGame.Word == "STARE" ? "CLOUD" : "STARE")
            puzzle.AddLetterToGuess($"{letter}");
        app.PrintTime(
            "daily puzzle: from the tap to the first letter that turns",
            app.Stage.Find("PuzzleScreen")!.Get<GuildsDailyPuzzleScreenViewModel>()!.OnSubmitPressed,
            () => puzzle.CurrentGame.Guesses.Count == 1
        );
        app.PrintFrames("daily puzzle: a row turns", seconds: 1.2);
        app.PrintRest("daily puzzle");
    }
}
