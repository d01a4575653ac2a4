/*
 * Registers the guest manager in the table and makes it reachable as a property of ModelRoot,
 * which asks the root for it at each access.
 */
using Lexaloo.People;

namespace Lexaloo.Solo;

public static class GuestManagers
{
    extension(ModelRoot root)
    {
        public CelebrityPracticePartnersManager CelebrityPracticePartnersManager =>
            root.Get<CelebrityPracticePartnersManager>();
    }

    /// <summary>
    /// IGameUIManager is passed as a function, so it is looked up when the manager calls it and not
    /// while the manager is built.
    /// </summary>
    public static ManagerTable AddGuests(this ManagerTable table) =>
        table.Add(static root => new CelebrityPracticePartnersManager(
            root.ExvoManager,
            root.EconomyManager,
            root.ConfigManager,
            root.UserManager,
            root.GamesManager,
            root.DialogManager,
            root.ProfileFramesManager,
            () => root.Find<IGameUIManager>(),
            root.FeatureProgressionManager,
            root.RealtimeScheduler
        ));
}
