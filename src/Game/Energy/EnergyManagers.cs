/*
 * Wires the tickets into the app: AddEnergy turns messages of the energy topic into
 * EnergyUpdatedHubletEvents, which EnergyManager listens for, and registers how that manager is
 * built; the extension property fetches it from the root.
 */
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class EnergyManagers
{
    extension(ModelRoot root)
    {
        public EnergyManager EnergyManager => root.Get<EnergyManager>();
    }

    public static ManagerTable AddEnergy(this ManagerTable table)
    {
        HubletTopics.Add("hqx|energy_update", (EnergyFetchEnergyResponse energy) =>
            new EnergyUpdatedHubletEvent(energy)
        );
        return table.Add(static root => new EnergyManager(
            new EnergyService(root.Get<Outbox>()),
            root.UserManager,
            root.EconomyManager,
            root.RealtimeScheduler,
            root.IsOnline,
            root.Get<Outbox>()
        ));
    }
}
