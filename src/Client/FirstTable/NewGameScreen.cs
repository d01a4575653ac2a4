using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Asks for the opponent, the board and the language of a game.</summary>
internal sealed class NewGameScreen
{
    private static readonly LocaleCode[] Languages =
    [
        LocaleCode.EN,
        LocaleCode.GB,
        LocaleCode.DE,
        LocaleCode.ES,
        LocaleCode.FR,
        LocaleCode.IT,
        LocaleCode.PT,
    ];

    private readonly ChoiceGroup<Opponent> _opponents;
    private readonly ChoiceGroup<GameType> _boards;
    private readonly ChoiceGroup<LocaleCode> _languages;

    public NewGameScreen(SceneObject screen, GameChoice last, Action<GameChoice> start)
    {
        _opponents = new(screen.Find("Opponents")!, "table/OpponentChoice", Opponent.All, last.Opponent, Show);
        _boards = new(
            screen.Find("Boards")!,
            "table/BoardChoice",
            [GameType.Classic, GameType.FastPlay],
            last.Board,
            Show
        );
        _languages = new(screen.Find("Languages")!, "table/LanguageChoice", Languages, last.Language, Show);
        screen.ButtonOf("Start").Clicked.Raised += () =>
            start(new(_opponents.Chosen, _boards.Chosen, _languages.Chosen));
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
        var spec = GameSpecUtils.GetDefaultGameSpec(board)!;
        item.Name = board.ToString();
        item.TextOf("Name").Text = board == GameType.FastPlay ? "Fast" : "Classic";
        item.TextOf("Size").Text = $"{spec.Width} × {spec.Height}";
    }

    private static void Show(SceneObject item, LocaleCode language) =>
        item.Name = item.TextOf("Name").Text = language.ToString();
}
