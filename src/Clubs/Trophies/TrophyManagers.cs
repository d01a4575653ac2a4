/*
 * Gives the model root properties for the trophy managers and registers how each is made.
 * AddTrophies puts one factory per manager into the table, and each factory takes what its manager
 * needs from the root. Some needs are passed as functions instead of values and are looked up only
 * when called.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

public static class TrophyManagers
{
    extension(ModelRoot root)
    {
        public GuildsTrophyManager GuildsTrophyManager => root.Get<GuildsTrophyManager>();
        public GuildsTrophyUIManager GuildsTrophyUIManager => root.Get<GuildsTrophyUIManager>();
        public GuildsTrophyMomentUIManager GuildsTrophyMomentUIManager => root.Get<GuildsTrophyMomentUIManager>();
    }

    /// <summary>
    /// The moment manager is added after the UI manager and so reaches it as a function; passed as
    /// a value, it would be asked for while the UI manager is being made. The features are likewise
    /// searched for at each call.
    /// </summary>
    internal static ManagerTable AddTrophies(this ManagerTable table) =>
        table
            .Add(static root => new GuildsTrophyManager(
                root.GuildsManager,
                root.EconomyManager,
                root.ExvoManager,
                root.RealtimeScheduler
            ))
            .Add(static root => new GuildsTrophyUIManager(
                root.GuildsManager,
                root.GuildsLeaderboardManager,
                root.GuildsTrophyManager,
                root.EconomyManager,
                root.DialogManager,
                root.GamesManager,
                root.NavigationManager,
                root.Find<IGameUIManager>,
                root.OneWordManager,
                root.OneWordUIManager,
                root.WatchToEarnUIManager,
                () => root.GuildsTrophyMomentUIManager,
                () => root.Managers.OfType<IGuildsTrophyFeature>()
            ))
            .Add(static root => new GuildsTrophyMomentUIManager(
                root.GuildsManager,
                root.GuildsLeaderboardManager,
                root.GuildsLeaderboardUIManager,
                root.GuildsTrophyManager,
                root.DialogManager,
                root.Find<ISoundSystem>,
                root.RemoteStorageManager,
                () => root.Managers.OfType<IGuildsTrophyFeature>()
            ));
}
