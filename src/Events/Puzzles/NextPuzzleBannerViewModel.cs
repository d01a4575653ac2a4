/*
 * Serves the crosswords and the word search alike: the current route decides which title and which
 * countdown are shown. Once set up, a routine waits for the countdown to end and then announces
 * that the banners have changed.
 */
using Lexaloo.Board;

namespace Lexaloo.Events;

/// <summary>When the next puzzle comes, for whoever has just solved one.</summary>
public sealed class NextPuzzleBannerViewModel : AfterTurnBannerViewModel
{
    public string TitleKey => IsCrossword ? "crosswords_next_in" : "word_search_next_in";

    public long NextPuzzleTime =>
        IsCrossword
            ? ModelRoot.CrosswordsManager.TimeUntilRolloverSeconds
            : ModelRoot.WordSearchManager.TimeToNextPuzzleSeconds;

    /// <summary>
    /// Without a current route it counts as word search.
    /// </summary>
    private static bool IsCrossword =>
        ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName == NavigationRoute.Crosswords;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        StartRoutine(GoWhenItIsThere());
    }

    private IEnumerator<object?> GoWhenItIsThere()
    {
        // Reads the time anew at each check, so it follows the running countdown.
        yield return Wait.Until(() => NextPuzzleTime == 0);
        GameEventBus.Instance.Dispatch(AfterTurnBannersChangedEvent.Instance);
    }
}
