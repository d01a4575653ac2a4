using Lexaloo.Board;
using Lexaloo.Clubs;

namespace Lexaloo.Events;

public static class CrosswordManagers
{
    extension(ModelRoot root)
    {
        public CrosswordsManager CrosswordsManager => root.Get<CrosswordsManager>();
        public CrosswordsUIManager CrosswordsUIManager => root.Get<CrosswordsUIManager>();
    }

    public static ManagerTable AddCrosswords(this ManagerTable table) =>
        table
            .Add(static root => new CrosswordsManager(
                new CrosswordsService(root.Get<Outbox>()),
                root.UserManager,
                root.ExvoManager,
                root.ConfigManager,
                root.NavigationManager,
                root.RealtimeScheduler,
                root.IsOnline,
                root.RemoteStorageManager,
                root.Get<Outbox>()
            ))
            .Add(static root => new CrosswordsUIManager(
                new CrosswordsService(root.Get<Outbox>()),
                root.CrosswordsManager,
                root.NavigationManager,
                root.DialogManager,
                root.EconomyManager,
                root.FTUEUIManager,
                root.FtueFlagManager,
                root.GuildsManager,
                () => root.GuildsUIManager,
                root.Find<IAdsManager>,
                root.SoundSystem,
                root.DeepLinkManager,
                root.Plenk.Get<Random>(),
                root.Get<Outbox>()
            ));
}
