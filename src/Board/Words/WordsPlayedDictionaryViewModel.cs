using Lexaloo.Simulation.Record;

namespace Lexaloo.Board;

/// <summary>The words of the game on the board, the newest first. One that is chosen shows in the dictionary.</summary>
public sealed class WordsPlayedDictionaryViewModel
    : DialogViewModelBase,
        IEventSubscriber<DictionaryWordSelectedEvent>,
        IEventSubscriber<GamesUpdatedEvent>
{
    private int _moveCount;

    public IReadOnlyList<ISection> Sections { get; private set; } = [];

    public void OnEvent(DictionaryWordSelectedEvent eventData) => Close();

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        var id = ModelRoot.GameboardManager.ActiveGameId.Value;
        if (eventData.Games.Any(game => game.Id == id && game.Moves.Count != _moveCount))
            ShowWords();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DictionaryWordSelectedEvent>(this);
        Events.Add<GamesUpdatedEvent>(this);
        ShowWords();
    }

    private void ShowWords()
    {
        Sections =
        [
            .. WordOfTheDay(),
            WordsOfGame().ToArray() is [_, ..] words
                ? new WordsPlayedListModel(WordsPlayedListType.PlayedWord, words)
                : new WordsPlayedSingularModel(WordsPlayedListType.EmptyCell, null),
        ];
        NotifyPropertyChanged(nameof(Sections));
    }

    /// <summary>It is an English one, which the dictionary of another game wouldn't know.</summary>
    private static IEnumerable<ISection> WordOfTheDay()
    {
        var words = ModelRoot.WotdManager;
        var isEnglish =
            ModelRoot.GameboardManager.GameSimulation?.LocLanguage.LanguageCode is LocaleCode.EN or LocaleCode.GB;
        return isEnglish && words.WordOfTheDay is { Length: > 0 } word
            ? [new WordsPlayedSingularModel(WordsPlayedListType.CurrentWord, new(word))]
            : [];
    }

    private IEnumerable<WordsPlayedListItem> WordsOfGame()
    {
        if (ModelRoot.GameboardManager.GameSimulation is not { Game: GameModel game } simulation)
            yield break;
        _moveCount = game.Moves.Count;
        // What others play comes to the board only once the player sees that again.
        if (game.GetMoveAtMoveIndex(simulation.LastTurnIndex + 1) is not null)
        {
            simulation = GameSimulationFactory.CreateSimulation(game);
            simulation.StepToLastMove();
        }
        var moves = simulation.MoveHistories;
        foreach (var move in moves.Reverse())
        {
            if (game.Users.ElementAtOrDefault(move.PlayerIndex) is not UserModel user)
                continue;
            foreach (var (index, word) in move.Words.Index())
                yield return new(word, user, move.Score, index == 0, move == moves[^1]);
        }
    }
}
