namespace Lexaloo.Events;

/// <summary>Fetches what the word search of the day looks like, where it has a look of its own.</summary>
public abstract class WordSearchDLCSystemBase
    : EventDLCSystemBase,
        IDisposable,
        IEventSubscriber<WordSearchChangedEvent>
{
    private readonly Func<WordSearchManager?> _wordSearch;
    private readonly EventSubscriptions _events = new();

    protected WordSearchDLCSystemBase(ThemedAssetService themes, Func<WordSearchManager?> wordSearch)
        : base(themes)
    {
        _wordSearch = wordSearch;
        _events.Add<WordSearchChangedEvent>(this);
    }

    public override string? GetThemeKey(string? context) =>
        _wordSearch()?.BoardModel is { } board && KeyOf(board) is { Length: > 0 } key ? key : null;

    public void OnEvent(WordSearchChangedEvent eventData)
    {
        if (GetThemeKey(null) is { } key && !IsLabelReady(key))
            BackgroundRefreshBatch();
    }

    public void Dispose() => _events.End();

    protected abstract string KeyOf(WordSearchBoardModel board);

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.WordSearch;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() => GetThemeKey(null) is { } key ? [key] : [];
}
