using Lexaloo.Simulation.Moves;

namespace Lexaloo.Board;

/// <summary>Opens the dictionary, and shows what the words under the player's finger mean.</summary>
public sealed class DictionaryUIManager : InjectableBase, IEventSubscriber<MeldedTileWordsSelectedEvent>
{
    private readonly DialogManager _dialogs;
    private readonly GameboardManager _gameboard;
    private readonly DictionaryManager _dictionary;
    private EventHandle<MeldedTileWordsSelectedEvent>? _selection;

    public DictionaryUIManager(DialogManager dialogs, GameboardManager gameboard, DictionaryManager dictionary)
    {
        (_dialogs, _gameboard, _dictionary) = (dialogs, gameboard, dictionary);
        GameEventBus.Instance.Subscribe(this, ref _selection);
        Init(dialogs, gameboard, dictionary);
    }

    /// <summary>The dictionary beside the board, where there is room for it.</summary>
    public DictionaryScreenViewModel? Pane =>
        _dialogs.DialogStack.GetDialog<DictionaryScreenViewModel>() is { Dialog.IsEmbedded: true } pane ? pane : null;

    public void OnEvent(MeldedTileWordsSelectedEvent eventData)
    {
        var first = eventData.Horizontal ?? eventData.Vertical;
        var second = eventData.Horizontal is null ? null : eventData.Vertical;
        ShowDictionaryPreviewDialog(first?.Word, second?.Word).DoNotAwait(Log<DictionaryUIManager>.Instance);
    }

    public async Task ShowDictionaryPreviewDialog(string? wordFirst, string? wordSecond = null)
    {
        if (string.IsNullOrEmpty(wordFirst))
            return;
        await Task.WhenAll(_dictionary.GetWordDefinition(wordFirst), _dictionary.GetWordDefinition(wordSecond))
            .WrapWithLoadingPage(_dialogs);
        DictionaryTaxonomy.TrackDictionaryPreviewLongPress();
        _dialogs.SpawnDialogWithData<DictionaryPreviewDialogViewModel>(wordFirst, wordSecond);
    }

    /// <param name="word">Without one, the last that was played on the board.</param>
    /// <returns>None when the dictionary stands beside the board already. It shows the word there.</returns>
    public DialogController? ShowDictionaryScreen(string? word = null, bool isWotdPage = false)
    {
        word = OrLastPlayed(word);
        if (isWotdPage || Pane is not { } pane)
            return _dialogs.SpawnDialogWithData<DictionaryScreenViewModel>(word, isWotdPage);
        pane.ShowOtherWord(word);
        return null;
    }

    /// <summary>The same beside the board of a tablet.</summary>
    public DialogController? ShowEmbeddedDictionaryScreen(string? word = null, bool isWotdPage = false) =>
        _dialogs.SpawnEmbeddedDialogWithData<DictionaryScreenViewModel>(OrLastPlayed(word), isWotdPage);

    /// <summary>Of the words on the board. One that is still to fly in isn't named.</summary>
    public bool TryGetLastPlayedWord(out string? word)
    {
        var simulation = _gameboard.GameSimulation;
        var unseen =
            simulation is not null && MoveUtils.HasUnSeenOpponentMove(simulation)
                ? simulation.LastTurnMoveHistory
                : null;
        word = simulation
            ?.MoveHistories.LastOrDefault(move => move.MoveType == MoveType.Play && move != unseen)
            ?.MainWordMade;
        return !string.IsNullOrEmpty(word);
    }

    protected override void Dispose(bool disposing)
    {
        GameEventBus.Instance.Unsubscribe(ref _selection);
        base.Dispose(disposing);
    }

    private string? OrLastPlayed(string? word) =>
        string.IsNullOrEmpty(word) && TryGetLastPlayedWord(out var last) ? last : word;
}
