/*
 * Sets up the real-time connection for a ModelRoot: AddRealTime names the topics with their
 * events, then adds the factory of HubletHelper, which the extension property reads back.
 */
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Hublet;
using Lexaloo.App;
using Lexaloo.Wire;

namespace Lexaloo.Game;

public static class RealTimeManagers
{
    extension(ModelRoot root)
    {
        public HubletHelper HubletHelper => root.Get<HubletHelper>();
    }

    public static ManagerTable AddRealTime(this ManagerTable table)
    {
        // Topics have to be there before a HubletHelper is made, because its message handler goes
        // through them only in its constructor.
        HubletTopics.Add("hqx|lxo-game-message", (HubletHqxGameMessageResponse m) =>
            new GameMessageReceivedHubletEvent(m)
        );
        HubletTopics.Add("hqx|inventory-updated", (CurrentUserInventoryResponse i) =>
            new InventoryUpdatedHubletEvent(i)
        );
        // Raises the same event as an updated inventory, so subscribers need not tell the two
        // apart.
        HubletTopics.Add("hqx|iap-granted", (CurrentUserInventoryResponse i) => new InventoryUpdatedHubletEvent(i));
        HubletTopics.Add(HubletChangedElsewhereResponse.Topic, (HubletChangedElsewhereResponse m) =>
            new ChangedElsewhereEvent(m.What)
        );
        return table.Add(static root => new HubletHelper(
            root.Plenk.Get<ServiceClientBase>(),
            root.Plenk.Get<HubletClientBase>()
        ));
    }
}
