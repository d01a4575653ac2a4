using Lexaloo.People;

namespace Lexaloo.Home;

public static class GamesListManagers
{
    extension(ModelRoot root)
    {
        public GamesListManager GamesListManager => root.Get<GamesListManager>();
        public FeatureCarouselManager FeatureCarouselManager => root.Get<FeatureCarouselManager>();
    }

    public static ManagerTable AddGamesList(this ManagerTable table) =>
        table
            .Add(static root => new FeatureCarouselManager(
                root.ExvoManager,
                root.IRAManager,
                root.EventCarouselManager,
                () => root.Managers.OfType<IFeatureCarouselFeature>()
            ))
            .Add(static root => new GamesListManager(
                root.IsOnline,
                root.GamesManager,
                root.ExvoManager,
                root.IRAManager,
                root.DeepLinkManager,
                root.UserManager,
                root.ConversationManager,
                root.PresenceManager,
                root.FavoriteFriendsManager,
                root.MOTDManager,
                () => root.Managers.OfType<IGamesListFeature>()
            ));
}
