/*
 * Builds the screen on which a game is set up, from three groups of choices that begin with those
 * of the last game. The type of the values picks the Show overload that fills each item. Start
 * gathers the three chosen values into a GameChoice and runs the caller's steps as a routine on
 * this screen.
 */
using System.Collections;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Asks for the opponent, the board and the language of a game.</summary>
internal static class NewGameScreen
{
    public static readonly IReadOnlyList<LocaleCode> Languages =
    [
        LocaleCode.EN,
        LocaleCode.GB,
        LocaleCode.DE,
        LocaleCode.ES,
        LocaleCode.FR,
        LocaleCode.IT,
        LocaleCode.PT,
    ];

    /// <param name="start">Begins a game, step by step.</param>
    public static void Open(PhoneScreen phone, GameChoice last, Func<GameChoice, IEnumerator> start)
    {
        var screen = phone.Show("table/NewGame");
        var opponents = new ChoiceGroup<Opponent>(
            screen.Find("Opponents")!,
            "table/OpponentChoice",
            Opponent.All,
            last.Opponent,
            Show
        );
        // The last board should be one of these two: any other would leave both unmarked and still
        // go to the start routine until one is tapped.
        var boards = new ChoiceGroup<GameType>(
            screen.Find("Boards")!,
            "table/BoardChoice",
            [GameType.Classic, GameType.FastPlay],
            last.Board,
            Show
        );
        var languages = new ChoiceGroup<LocaleCode>(
            screen.Find("Languages")!,
            "table/LanguageChoice",
            Languages,
            last.Language,
            Show
        );
        // The choices are read at the tap, not when the button is wired, so the latest ones count.
        screen.ButtonOf("Start").OnTap.Raised += () =>
            screen.Place.StartRoutine(start(new(opponents.Chosen, boards.Chosen, languages.Chosen)));
        phone.GiveSoundToButtons();
    }

    private static void Show(SceneObject item, Opponent opponent)
    {
        item.Name = opponent.Name;
        item.Find("Avatar")!.ShowOpponent(opponent);
        item.TextOf("Name").Text = opponent.Name;
        item.TextOf("About").Text = opponent.About;
        item.TextOf("Level").Text = opponent.Level;
    }

    private static void Show(SceneObject item, GameType board)
    {
        // The size shown comes from the board's own spec, so it follows a change there.
        var spec = GameSpecUtils.GetDefaultGameSpec(board)!;
        item.Name = board.ToString();
        // Whatever isn't FastPlay is called Classic, so a third board would need a name here.
        item.TextOf("Name").Text = board == GameType.FastPlay ? "Fast" : "Classic";
        item.TextOf("Size").Text = $"{spec.Width} × {spec.Height}";
    }

    private static void Show(SceneObject item, LocaleCode language) =>
        item.Name = item.TextOf("Name").Text = language.ToString();
}
