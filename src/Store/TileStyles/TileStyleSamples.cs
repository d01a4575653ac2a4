/*
 * Brings the game into a known state and opens one tile style screen in it. Each sample first
 * awaits Own, which logs in a guest and sets completion times for the given styles, and only then
 * opens a list or dialog.
 */
namespace Lexaloo.Store;

internal static class TileStyleSamples
{
    [Sample]
    public static async Task ForGame(ModelRoot root)
    {
        await Own(root, "tileset_oak", "tileset_plume", "tileset_candy", "tileset_frost", "tileset_moon");
        root.CustomTilesUIManager.ShowTileStyles(1);
    }

    [Sample]
    public static async Task Completed(ModelRoot root)
    {
        await Own(root);
        root.DialogManager.SpawnDialogWithData<CustomTilesCompletionDialogViewModel>("tileset_honey");
    }

    [Sample]
    public static async Task CompletedMoving(ModelRoot root)
    {
        await Own(root);
        root.DialogManager.SpawnDialogWithData<CustomTilesCompletionDialogViewModel>("tileset_deluxe_aurora");
    }

    [Sample]
    public static async Task ToEarn(ModelRoot root)
    {
        // No styles are passed, so Own completes none and the dialog can show where the style
        // comes from.
        await Own(root);
        root.CustomTilesUIManager.ShowCustomTileDialog(root.CustomTilesManager.GetStaticData("tileset_denim")!);
    }

    /// <summary>By a link.</summary>
    [Sample]
    public static async Task Owned(ModelRoot root)
    {
        await Own(root, "tileset_denim");
        root.CustomTilesUIManager.ShowCustomTileDialog(root.CustomTilesManager.GetStaticData("tileset_denim")!);
    }

    /// <summary>Lets a new player have some styles.</summary>
    internal static async Task Own(ModelRoot root, params string[] styles)
    {
        await root.CustomTilesUIManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        // Awaited before the times are set, so that the fetch cannot run over them.
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        // Times fall by one second in the order given: the first style gets 2,000,000,000, the
        // second 1,999,999,999.
        foreach (var (index, id) in styles.Index())
            root.CustomTilesManager.GetOrAddUserDataForTileSet(id).CompletedAt = 2_000_000_000 - index;
    }
}
