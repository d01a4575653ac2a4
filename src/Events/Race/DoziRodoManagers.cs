using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class DoziRodoManagers
{
    extension(ModelRoot root)
    {
        public DoziRodoManager DoziRodoManager => root.Get<DoziRodoManager>();
        public DoziRodoUIManager DoziRodoUIManager => root.Get<DoziRodoUIManager>();
    }

    public static ManagerTable AddRace(this ManagerTable table)
    {
        ChallengeModels.Add(ChallengeType.DoziRodoChallenge, static () => new DoziRodoChallengeModel());
        return table
            .Add(static root => new DoziRodoManager(
                root.ChallengesManager,
                new DoziRodoService(root.Plenk.Get<IQSRService>()),
                root.UserManager,
                root.ExvoManager,
                root.FeatureProgressionManager,
                root.MysteryBoxManager,
                root.ConfigManager
            ))
            .Add(static root => new DoziRodoUIManager(
                root.DoziRodoManager,
                root.DialogManager,
                root.GameUIManager,
                root.NavigationManager,
                root.RewardsUIManager,
                root.DeepLinkManager,
                root.LocalNotificationManager,
                root.FTUEUIManager,
                root.FtueFlagManager,
                root.IsOnline
            ));
    }
}
