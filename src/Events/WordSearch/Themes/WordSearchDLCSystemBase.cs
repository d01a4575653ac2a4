namespace Lexaloo.Events;

/// <summary>Fetches what the word search of the day looks like, where it has a look of its own.</summary>
public abstract class WordSearchDLCSystemBase(ThemedAssetService themes, Func<WordSearchManager?> wordSearch)
    : FollowingDLCSystemBase<WordSearchChangedEvent>(themes)
{
    public override string? GetThemeKey(string? context) =>
        wordSearch()?.BoardModel is { } board && KeyOf(board) is { Length: > 0 } key ? key : null;

    protected abstract string KeyOf(WordSearchBoardModel board);

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.WordSearch;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() => GetThemeKey(null) is { } key ? [key] : [];
}
