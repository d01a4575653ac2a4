using Lexaloo.App;

namespace Lexaloo.Tests;

/// <summary>Where somebody goes who looks at everything.</summary>
internal static class Pages
{
    /// <summary>They lie over the tabs, on a phone and in a window.</summary>
    public static readonly NavigationRoute[] OverTabs =
    [
        NavigationRoute.MyProfile,
        NavigationRoute.Settings,
        NavigationRoute.Inbox,
        NavigationRoute.EditProfile,
        NavigationRoute.ProfileFrames,
        NavigationRoute.CustomTiles,
        NavigationRoute.Stickers,
        NavigationRoute.BadgeCase,
        NavigationRoute.Collections,
        NavigationRoute.AchievementList,
        NavigationRoute.RewardsPass,
        NavigationRoute.Dictionary,
        NavigationRoute.LegendaryLadderLadder,
        NavigationRoute.WordSearch,
    ];

    public static readonly NavigationRoute[] All =
    [
        .. OverTabs,
        NavigationRoute.CreateGame,
        NavigationRoute.Crosswords,
        NavigationRoute.Store,
        NavigationRoute.Friends,
        NavigationRoute.Events,
        NavigationRoute.Clubs,
        NavigationRoute.Standings,
    ];
}
