namespace Lexaloo.Clubs;

// Which part of his club the player looks at.
public sealed partial class GuildsUIManager
{
    public Observable<GuildsMainTab> SelectedTab { get; } = new(GuildsMainTab.Chat);

    /// <summary>Routes to the clubs may name a part.</summary>
    public void SelectTab(NavigationRoute? route)
    {
        if (route is NavigationRoute.ClubsChat)
            SelectedTab.Value = GuildsMainTab.Chat;
        if (route is NavigationRoute.ClubsLeaderboard)
            SelectedTab.Value = GuildsMainTab.Leaderboard;
        if (route is NavigationRoute.ClubsStore)
            SelectedTab.Value = GuildsMainTab.Store;
    }
}
