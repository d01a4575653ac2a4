/*
 * Times how the ladder opens and how a level starts, and looks at what is drawn at rest and while
 * the opponent thinks. Each part has a DrawnApp of its own, and the first two are disposed before
 * the next one starts.
 */
using Lexaloo.Board;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Bench;

/// <summary>How soon the ladder and its games open, and what is drawn while nobody touches it or the opponent thinks.</summary>
internal static class LadderBench
{
    public static void Run()
    {
        using (var ladder = new DrawnApp("LadderScreenSamples/Climbed"))
        {
            // The cell shows that the ladder is there, so that its loading isn't taken for rest.
            ladder.Until(() => ladder.Has("LadderCell_07"));
            ladder.PrintRest("ladder: the ladder");
            ladder.Root.DialogManager.ForceCloseAllDialogs();
            // The ladder has to be gone first, or the condition for its opening would hold at
            // once.
            ladder.Until(() => !ladder.Has("Ladder"));
            ladder.PrintTime(
                "ladder: it opens",
                () => ladder.Root.DialogManager.SpawnDialogWithData<LegendaryLadderLadderScreenViewModel>(),
                () => ladder.Has("LadderCell_07")
            );
        }
        using (var game = new DrawnApp("LadderSamples/PickAPower"))
        {
            game.Root.DialogManager.ForceCloseAllDialogs();
            game.PrintTime(
                "ladder: from the tap on a level to its game",
                () => game.Root.LegendaryLadderUIManager.Play(LegendaryLadderCreateGameSource.Ladder),
                () => game.Has("StartOfGame")
            );
        }
        using var board = new DrawnApp("LadderSamples/Flight");
        // The frames count only once the board has reached this state. A gameboard must already be
        // active when this is first asked.
        board.Until(static () => GameboardViewModel.LastActiveGameboard!.CurrentState == GameboardUIState.Thinking);
        board.PrintFrames("ladder: while the opponent thinks", seconds: 2);
    }
}
