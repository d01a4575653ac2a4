using Lexaloo.Board;

namespace Lexaloo.Clubs;

public static class OneWordManagers
{
    extension(ModelRoot root)
    {
        public OneWordManager OneWordManager => root.Get<OneWordManager>();
        public OneWordUIManager OneWordUIManager => root.Get<OneWordUIManager>();
    }

    internal static ManagerTable AddOneWord(this ManagerTable table) =>
        table
            .Add(static root => new OneWordManager(
                new GuildsOneWordService(root.Get<Outbox>()),
                root.GuildsManager,
                root.UserManager,
                root.NavigationManager,
                root.ExvoManager,
                root.ConfigManager,
                root.MovesManager,
                root.RealtimeScheduler,
                root.Plenk.Get<PlayerPatience>(),
                root.IsOnline,
                root.Get<Outbox>()
            ))
            .Add(static root => new OneWordUIManager(
                root.OneWordManager,
                root.GuildsManager,
                root.Get<GuildsTrophyMomentUIManager>,
                root.GameUIManager,
                root.GameboardManager,
                root.DialogManager,
                root.FtueFlagManager,
                root.FTUEUIManager,
                root.DeepLinkManager,
                root.NavigationManager
            ));
}
