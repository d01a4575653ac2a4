using Lexaloo.Simulation.Words;

namespace Lexaloo.People;

/// <summary>What a player has achieved, in numbers.</summary>
public sealed class PlayerStatsViewModel : ViewModelBase
{
    private UserStatsDataResponse _stats = new();
    private int _twoLetterWords;
    private int _threeLetterWords;

    public object AverageGameScore => ComparedValue.AverageOf((int)_stats.AverageGameScore) ?? (object)"–";
    public int HighestGameScore => _stats.HighestGameScore?.Score ?? 0;
    public int DistanceOfTiles => (int)_stats.DistanceOfTiles;
    public long UniqueWordsCount => _stats.UniqueWordsCount;
    public int CurrentWinStreak => _stats.CurrentWinStreak;
    public int PlayedAll7TilesCount => _stats.PlayedAll7TilesCount;
    public int UniqueScarceWordsCount => _stats.UniqueScarceWordsCount;

    /// <summary>The share of all that there are in the player's language, in whole hundredths.</summary>
    public float Unique2LetterWordsFill => ShareOf(_stats.Unique2LetterWordsCount, _twoLetterWords);
    public float Unique3LetterWordsFill => ShareOf(_stats.Unique3LetterWordsCount, _threeLetterWords);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out StatsModel model))
            return;
        _stats = model.Stats;
        base.InitializeInternal(parent, data);
        Count2And3LetterWords().DoNotAwait(Log<PlayerStatsViewModel>.Instance);
        NotifyEverything();
    }

    /// <returns>0 until the words are counted. Whoever has played one of them knows more than none.</returns>
    private static float ShareOf(int played, int all) =>
        all == 0 || played == 0 ? 0 : Math.Max(1, played * 100 / all) / 100f;

    private async Task Count2And3LetterWords()
    {
        var language = ModelRoot.UserManager.CurrentUser?.DefaultLocale() ?? LocaleCode.EN;
        if (
            await LocDictionaryCache.Prefetch(language, LocDictionary.FullWordList, ModelRoot.Get<DictionaryFolder>())
            is not { } words
        )
            return;
        (_twoLetterWords, _threeLetterWords) = (words.TwoLetterWordCount, words.ThreeLetterWordCount);
        if (!this.IsAlive())
            return;
        NotifyPropertyChanged(nameof(Unique2LetterWordsFill));
        NotifyPropertyChanged(nameof(Unique3LetterWordsFill));
    }
}
