namespace Lexaloo.Events;

/// <summary>The words that aren't in the grid, or what such words are, when the player has found his first.</summary>
public sealed class WordWheelBonusWordsViewModel : DialogViewModelBase
{
    private bool _isFtue;

    public IReadOnlyList<string> BonusWords { get; private set; } = [];

    public bool HasList => !_isFtue && BonusWords.Count > 0;

    public string TitleKey => _isFtue ? "word_wheel_bonus_first" : "word_wheel_bonus_title";

    public string BodyKey => HasList || _isFtue ? "word_wheel_bonus_how" : "word_wheel_bonus_none";

    /// <summary>A long one has two lines.</summary>
    public string WordList => string.Join(" · ", BonusWords);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out IReadOnlyList<string> words, out _isFtue))
            return;
        BonusWords = words;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
