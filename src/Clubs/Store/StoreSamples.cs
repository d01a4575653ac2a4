/*
 * Puts the club store into states to look at: its tab, the free-coins dialog and the dialog of
 * single offers. Each sample first brings the player into a club with the shared samples, and
 * those for offers end in Show, which picks the offer and opens its dialog.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.Clubs;

internal static class StoreSamples
{
    [Sample]
    public static async Task Store(ModelRoot root)
    {
        await ClubScreenSamples.Own(root);
        await LeagueSamples.AwaitBoard(root);
        root.GuildsUIManager.SelectedTab.Value = GuildsMainTab.Store;
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
    }

    [Sample]
    public static Task Offer(ModelRoot root) => Show(root, "silver");

    [Sample]
    public static Task Frame(ModelRoot root) => Show(root, "silver", "profile_frame_laurel");

    [Sample]
    public static async Task Worn(ModelRoot root)
    {
        const string Laurel = "profile_frame_laurel";
        await LeagueSamples.Join(root);
        // The dialog's IsWorn needs the frame to be both owned and the current one, so the
        // inventory and the profile are both written before it opens.
        root.EconomyManager.Model.InventoryItemMap[Laurel] = new(Laurel) { Uses = 1 };
        root.UserManager.CurrentUser!.Profile!.ProfileFrameId = Laurel;
        await Show(root, "silver", Laurel);
    }

    [Sample]
    public static Task Locked(ModelRoot root) => Show(root, "gold");

    [Sample]
    public static async Task FreeCoins(ModelRoot root)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsStoreFTUEOverlayViewModel>();
    }

    /// <summary>
    /// Without a product the first offer of the league is taken. First throws when none matches, so
    /// a wrong league or product fails the sample.
    /// </summary>
    private static async Task Show(ModelRoot root, string league, string? product = null)
    {
        await LeagueSamples.Join(root);
        root.DialogManager.SpawnDialogWithData<GuildsStoreItemDialogViewModel>(
            root.GuildsStoreUIManager.GetItemDataForLeague(league)
                .First(item => product is null || item.ItemData.ProductIdentifier == product)
        );
    }
}
