using Lexaloo.People;

namespace Lexaloo.Events;

/// <summary>The table of the week in quick play.</summary>
public sealed class QPELeaderboardScreenViewModel : DialogViewModelBase
{
    public IReadOnlyList<LeaderboardUserModel> QuickPlayLeaderboardUsers =>
        Boards.Model.CurrentLeaderboard?.Users ?? [];

    /// <summary>Where the player stands among them; that row stays in view.</summary>
    public int? CurrentUserIndex =>
        Boards.CurrentUserLeaderboardModel is { } own
            ? QuickPlayLeaderboardUsers.Index().First(place => place.Item == own).Index
            : null;

    /// <summary>In seconds.</summary>
    public long LeaderboardEndTime => Boards.TimeLeft;

    public bool IsNewWeek => QuickPlayLeaderboardUsers.Count == 0;

    private static QuickPlayLeaderboardManager Boards => ModelRoot.QuickPlayLeaderboardManager;

    /// <summary>Whoever isn't in the table yet is led to a game.</summary>
    public void OnPlayButtonClicked()
    {
        QuickPlayEventsTaxonomy.TrackLeaderboardPlay();
        Close();
    }

    public override void WillClose()
    {
        QuickPlayEventsTaxonomy.TrackLeaderboardBack(IsNewWeek);
        ModelRoot.QuickPlayLeaderboardUIManager.UpdateLastSeenRankForCurrentUser();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<QuickPlayLeaderboardFetchedEvent>(Show);
        Boards.FetchQPELeaderboard();
        Show();
    }

    private void Show()
    {
        NotifyEverything();
        ModelRoot
            .QuickPlayLeaderboardUIManager.ShowEntryDialogsIfNeeded()
            .DoNotAwait(Log<QPELeaderboardScreenViewModel>.Instance);
    }
}
