/*
 * Adds the inventory manager to the manager table and makes it readable as a property of the model
 * root.
 */
using Lexaloo.Board;
using Lexaloo.Store;

namespace Lexaloo.People;

public static class InventoryManagers
{
    extension(ModelRoot root)
    {
        public InventoryUIManager InventoryUIManager => root.Get<InventoryUIManager>();
    }

    /// <summary>
    /// The rewards pass and the collections are handed over as lookups, made when needed, and each
    /// may find nothing.
    /// </summary>
    public static ManagerTable AddInventory(this ManagerTable table) =>
        table.Add(static root => new InventoryUIManager(
            root.ExvoManager,
            root.EconomyManager,
            root.StickersManager,
            root.ProfileFramesManager,
            root.CustomTilesManager,
            root.BadgeCaseScreenUIManager,
            root.DialogManager,
            root.FeatureProgressionManager,
            root.Find<IRewardsPassManager>,
            root.Find<ICollectionsShelf>,
            root.GetWayTo
        ));
}
