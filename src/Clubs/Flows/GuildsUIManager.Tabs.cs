namespace Lexaloo.Clubs;

// Which part of his club the player looks at.
public sealed partial class GuildsUIManager
{
    private NavigationRouteModel? _lastWay;

    public Observable<GuildsMainTab> SelectedTab { get; } = new(GuildsMainTab.Chat);

    /// <summary>A way to the clubs may name a part. Whoever only comes back on it finds the part that he has left.</summary>
    public void SelectTab(NavigationRouteModel? way)
    {
        if (way == _lastWay)
            return;
        _lastWay = way;
        SelectedTab.Value = way?.RouteName switch
        {
            NavigationRoute.ClubsChat => GuildsMainTab.Chat,
            NavigationRoute.ClubsLeaderboard => GuildsMainTab.Leaderboard,
            NavigationRoute.ClubsStore => GuildsMainTab.Store,
            _ => SelectedTab.Value,
        };
    }
}
