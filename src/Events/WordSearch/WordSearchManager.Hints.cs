using Brisko.Plenk.Services.Common;

namespace Lexaloo.Events;

// What helps to find a word.
public sealed partial class WordSearchManager
{
    public const string HintProduct = EconomyManager.WordSearchHintProductId;

    private const string HintPackage = "lxo3_word_search_hint_single_use";

    /// <summary>The last one is never hinted at: it is found by itself.</summary>
    public bool IsHintPossible => IsPuzzleReadyToPlay && BoardModel!.ListHelperHints.Count > 1;

    /// <summary>One is on its way, and needs no other.</summary>
    public bool IsHintOpen => _outbox.IsOpen(new WordSearchHintUse());

    public int HintRemainingInventory => _economy.GetRemainingUses(HintProduct);

    /// <summary>Used, but their word search was over before they came.</summary>
    public int HintsLeft => _notes.CountHelpLeft(HintProduct);

    /// <summary>None until the packages have come.</summary>
    public PackageModel? HintForSale => _economy.GetPackageModel(HintPackage);

    public int HintCost => HintForSale?.CoinCost ?? 0;

    /// <summary>Uses a hint, and buys it if the player has none. The letter comes with the answer, whenever that is.</summary>
    public Task<Verdict> UseHint() =>
        _economy.Pay(
            new Price(HintRemainingInventory > 0 ? 0 : HintCost, "WordSearchHint") { MayBePaid = IsHintOpen },
            () => _service.UseWordSearchHint(HintProduct, HintRemainingInventory == 0 ? HintPackage : null),
            static used => used.CoinBalance
        );

    /// <returns>Whether there was one that had come too late for its word search.</returns>
    public bool TakeHintLeft()
    {
        if (!_notes.TakeHelpLeft(HintProduct))
            return false;
        ShowHint();
        return true;
    }

    public void ApplyHint(HighlightedWordModel word, int index)
    {
        if (BoardModel is not { } board)
            return;
        var hint = board.HintData.Find(hint => hint.Word == word.Word);
        if (hint is null)
            board.HintData.Add(hint = new(word.Word, []));
        hint.Indices.Add(index);
        Save();
        _notes.Write(board.Id, hint.Word, hint);
        GameEventBus.Instance.Dispatch(WordSearchChangedEvent.Instance);
        WordSearchTaxonomy.TrackPlayerUsesWordHint(HintCost);
    }

    /// <returns>Whether the hint that every player gets has to be explained.</returns>
    public bool TakeFirstSightOfHint()
    {
        if (HintRemainingInventory == 0 || _flags.GetFlagState(FtueFlagType.WordSearchHint) != FtueFlagState.Granted)
            return false;
        _flags.SetFtueFlagData(FtueFlagType.WordSearchHint, FtueFlagState.IntroSeen);
        return true;
    }

    private void Take(WordSearchHintUse use, Verdict verdict)
    {
        if (verdict != Verdict.Taken)
            return;
        if (_flags.GetFlagState(FtueFlagType.WordSearchHint) == FtueFlagState.IntroSeen)
            _flags.SetFtueFlagData(FtueFlagType.WordSearchHint, FtueFlagState.FtueComplete);
        if (IsHintPossible)
            ShowHint();
        else
            _notes.LeaveHelp(HintProduct);
        Save();
        _economy.TakeUsed(HintProduct);
    }

    private void ShowHint()
    {
        var hints = BoardModel!.ListHelperHints;
        var (word, index) = hints[_random.Next(hints.Count)];
        ApplyHint(word, index);
    }
}
