/*
 * Makes super score known to the rest of the program. AddSuperScore registers the challenge model
 * and the builders of the manager, the UI manager and the news, and the extension properties fetch
 * the first two from a ModelRoot. The UI manager and the news both work on the root's
 * VadevIdeveManager.
 */
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.Events;

public static class VadevIdeveManagers
{
    extension(ModelRoot root)
    {
        public VadevIdeveManager VadevIdeveManager => root.Get<VadevIdeveManager>();
        public VadevIdeveUIManager VadevIdeveUIManager => root.Get<VadevIdeveUIManager>();
    }

    public static ManagerTable AddSuperScore(this ManagerTable table)
    {
        // VadevIdeveManager casts the active challenge to this model. With another model the cast
        // gives null, and the event counts as not running.
        ChallengeModels.Add(ChallengeType.VadevIdeveChallenge, static () => new VadevIdeveChallengeModel());
        // The two root.Find arguments are passed uncalled, so the UI manager gets a way to look
        // them up and not the objects.
        return table
            .Add(static root => new VadevIdeveManager(
                root.ChallengesManager,
                root.GamesManager,
                root.EconomyManager,
                root.OpenPracticePartnersManager,
                root.ExvoManager,
                root.DiscoverManager,
                root.FeatureProgressionManager,
                root.MovesManager
            ))
            .Add(static root => new VadevIdeveUIManager(
                root.VadevIdeveManager,
                root.DialogManager,
                root.GameboardManager,
                root.GameUIManager,
                root.MysteryBoxManager,
                root.EconomyManager,
                root.RewardsUIManager,
                root.RemoteStorageManager,
                root.DeepLinkManager,
                root.UserManager,
                root.Find<IPlayerScreens>,
                root.Find<PopupEventsTriggersManager>,
                root.Plenk.Get<IProtoDatabase>()
            ))
            .Add(static root => new VadevIdeveNews(root.VadevIdeveManager, root.InboxManager));
    }
}
