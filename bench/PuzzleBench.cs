using Lexaloo.Clubs;

namespace Lexaloo.Bench;

/// <summary>The puzzle of the day: from the tap to the board, rows that turn, and rest.</summary>
internal static class PuzzleBench
{
    public static void Run()
    {
        using var app = new DrawnApp("DailyPuzzleSamples/ModeCard");
        var puzzle = app.Root.GuildsDailyPuzzleManager;
        // This card and the introduction would lie above the board.
        app.Stage.Roots.Single(static root => root.Find("PuzzleModeCard") is not null).Destroy();
        app.Root.GuildsDailyPuzzleUIManager.Seen.HasSeenIntroMainFTUE.Value = true;
        app.PrintTime("daily puzzle: from the tap to the board", app.Root.GuildsDailyPuzzleUIManager.Open, () =>
            app.Has("PuzzleRow_06")
        );
        // The first one also compiles what a published game brings compiled.
        MeasureRow("for the first time");
        MeasureRow("once more");
        app.PrintRest("daily puzzle");

        void MeasureRow(string which)
        {
            // Letters don't count before the last row has turned.
            app.Rest();
            var row = puzzle.CurrentGame.Guesses.Count;
            foreach (var letter in puzzle.CurrentGame.Word == "STARE" ? "CLOUD" : "STARE")
                puzzle.AddLetterToGuess($"{letter}");
            app.PrintTime(
                $"daily puzzle: from the tap to the first letter {which}",
                app.Stage.Find("PuzzleScreen")!.Get<GuildsDailyPuzzleScreenViewModel>()!.OnSubmitPressed,
                () => puzzle.CurrentGame.Guesses.Count > row
            );
            app.PrintFrames($"daily puzzle: a row turns {which}", seconds: 1.2);
        }
    }
}
