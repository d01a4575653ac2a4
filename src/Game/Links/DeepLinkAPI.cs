/*
 * Says where the screens of links are and what a link means by what it leaves out. Several screens
 * may share a route: FlashEvents, CasualGame, Events and EventsTab all lead to Events. Manager
 * marks screens that a manager opens by itself, and Conditional the two whose names offer a
 * choice, such as YourMoveOrCreateGame. SetDefaultParameters is the last step of
 * DeepLinkManager.ParseNormalLinkParameters.
 */
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>
/// The map is built once and shared by all callers. Not every screen is in it: PurchaseDialog has
/// no entry, so indexing the map with that one throws.
/// </summary>
public static class DeepLinkAPI
{
    /// <summary>Where the screens are that links name. What a manager opens by itself has no route of its own.</summary>
    public static IReadOnlyDictionary<DeepLinkScreen, NavigationRoute> NavigationRouteMap { get; } =
        new Dictionary<DeepLinkScreen, NavigationRoute>
        {
            [DeepLinkScreen.GuildsLeaderboard] = NavigationRoute.ClubsLeaderboard,
            [DeepLinkScreen.Achievements] = NavigationRoute.AchievementList,
            [DeepLinkScreen.BadgeCase] = NavigationRoute.BadgeCase,
            [DeepLinkScreen.CustomTiles] = NavigationRoute.CustomTiles,
            [DeepLinkScreen.Profile] = NavigationRoute.PlayerProfile,
            [DeepLinkScreen.ProfileInventory] = NavigationRoute.PlayerProfile,
            [DeepLinkScreen.ProfileEdit] = NavigationRoute.EditProfile,
            [DeepLinkScreen.Settings] = NavigationRoute.Settings,
            [DeepLinkScreen.SoloChallengeLadder] = NavigationRoute.SoloChallengeLadder,
            [DeepLinkScreen.LegendaryLadderLadder] = NavigationRoute.LegendaryLadderLadder,
            [DeepLinkScreen.FlashEvents] = NavigationRoute.Events,
            [DeepLinkScreen.Dictionary] = NavigationRoute.Dictionary,
            [DeepLinkScreen.CasualGame] = NavigationRoute.Events,
            [DeepLinkScreen.QuickPlayEvents] = NavigationRoute.Manager,
            [DeepLinkScreen.Guilds] = NavigationRoute.Clubs,
            [DeepLinkScreen.GuildsTrophies] = NavigationRoute.Manager,
            [DeepLinkScreen.GuildPreview] = NavigationRoute.Manager,
            [DeepLinkScreen.TieredReferrals] = NavigationRoute.Manager,
            [DeepLinkScreen.SkuMigration] = NavigationRoute.Manager,
            [DeepLinkScreen.GameList] = NavigationRoute.Manager,
            [DeepLinkScreen.CreateGame] = NavigationRoute.CreateGame,
            [DeepLinkScreen.InviteFriend] = NavigationRoute.InviteFriends,
            [DeepLinkScreen.GameboardDailyChallenge] = NavigationRoute.Manager,
            [DeepLinkScreen.LightningDuel] = NavigationRoute.Manager,
            [DeepLinkScreen.PersonalGoalsScreen] = NavigationRoute.RewardsPass,
            [DeepLinkScreen.SeasonPass] = NavigationRoute.Manager,
            [DeepLinkScreen.TvT] = NavigationRoute.Manager,
            [DeepLinkScreen.CommsScreen] = NavigationRoute.Manager,
            [DeepLinkScreen.Collections] = NavigationRoute.Manager,
            [DeepLinkScreen.Stickers] = NavigationRoute.Stickers,
            [DeepLinkScreen.IncentivizedFbConnect] = NavigationRoute.Manager,
            [DeepLinkScreen.AppTrackingConsentDialog] = NavigationRoute.Manager,
            [DeepLinkScreen.AppTrackingFakeConsentDialog] = NavigationRoute.Manager,
            [DeepLinkScreen.Events] = NavigationRoute.Events,
            [DeepLinkScreen.YourMoveOrCreateGame] = NavigationRoute.Conditional,
            [DeepLinkScreen.GameboardOrCreateGame] = NavigationRoute.Conditional,
            [DeepLinkScreen.Social] = NavigationRoute.Friends,
            [DeepLinkScreen.Leaderboard] = NavigationRoute.Standings,
            [DeepLinkScreen.EventsTab] = NavigationRoute.Events,
            [DeepLinkScreen.Store] = NavigationRoute.Store,
            [DeepLinkScreen.Inbox] = NavigationRoute.Inbox,
            [DeepLinkScreen.WordSearch] = NavigationRoute.WordSearch,
            [DeepLinkScreen.OneWord] = NavigationRoute.Manager,
        };

    /// <summary>What a link means that doesn't say so.</summary>
    public static DeepLinkParameters SetDefaultParameters(DeepLinkParameters parameters)
    {
        // Each of these steps fills only a null, so whatever the link did say stays. Undefined is
        // also what CanHandleLink compares with to tell that a link asks for nothing.
        parameters.LxAction ??= DeepLinkAction.Undefined;
        // The only default besides LxWaitForOptimizations that is true: a link has to say false to
        // get the other behaviour.
        parameters.LxDismissGameboard ??= true;
        // A link that leaves this out counts as one that said false.
        parameters.LxPresentModal ??= false;
        // Left out, it is false, so a link has to state outright that it needs no login.
        parameters.LxUserAuthenticationNotRequired ??= false;
        // True unless the link says false, so after this call none of the five values is null.
        parameters.LxWaitForOptimizations ??= true;
        // The same object that came in, changed in place; the return value only lets calls be
        // chained.
        return parameters;
    }
}
