/*
 * Counts a view when the cell is set up and, on a tap, marks the migration as begun and opens the
 * store.
 */
namespace Lexaloo.People;

/// <summary>Invites players of the first edition to the newest one.</summary>
public sealed class Lexa1MigrationCellViewModel : ViewModelBase
{
    public static void OnClicked()
    {
        // The popup of the newest edition needs this mark, so it is set before the store takes the
        // player out of the game.
        ModelRoot.SkuMigrationManager.SetMigrationInitiated();
        ModelRoot.SkuMigrationUIManager.OpenAppStoreForLatestSKU();
        SkuMigrationTaxonomy.TrackCellClick();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        SkuMigrationTaxonomy.TrackCellView();
    }
}
