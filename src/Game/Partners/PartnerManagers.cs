/*
 * Registers the two managers of practice partners and makes them reachable as properties of the
 * model root. AddPracticePartners has to run on the table for the properties to find them.
 */
using Brisko.ProtoDB;
using Lexaloo.App;

namespace Lexaloo.Game;

public static class PartnerManagers
{
    extension(ModelRoot root)
    {
        // Looks the manager up by its type, so the type registered below must match.
        public PracticePartnersManager PracticePartnersManager => root.Get<PracticePartnersManager>();
        public OpenPracticePartnersManager OpenPracticePartnersManager => root.Get<OpenPracticePartnersManager>();
    }

    /// <summary>
    /// Returns the table for further chaining. Both managers share the root's services, but each
    /// gets its own source of chance.
    /// </summary>
    public static ManagerTable AddPracticePartners(this ManagerTable table) =>
        table
            .Add(static root => new PracticePartnersManager(
                root.ExvoManager,
                root.ConfigManager,
                root.GamesManager,
                root.UserManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.FavorableStartingHandsManager,
                root.RealtimeScheduler,
                root.NewChance(),
                root.IsOnline
            ))
            .Add(static root => new OpenPracticePartnersManager(
                root.ExvoManager,
                root.ConfigManager,
                root.GamesManager,
                root.UserManager,
                root.Plenk.Get<IProtoDatabase>(),
                root.FavorableStartingHandsManager,
                root.RealtimeScheduler,
                root.NewChance(),
                root.IsOnline
            ));
}
