/*
 * Sets up the screens and dialogs of collections in chosen states, one for each sample. A sample
 * first awaits Have, which logs in a guest, fetches the data and then changes the models in memory
 * to the wanted number of unlocked items and tokens. It may alter the collection further, such as
 * ending it, and then opens its dialog. Changes must come after Have, since the fetching in there
 * could overwrite them.
 */
using Brisko.Core.Tasks;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Goals;

internal static class CollectionSamples
{
    /// <summary>
    /// Five items are unlocked, so the progress to the final piece is part of the way.
    /// </summary>
    [Sample]
    public static async Task Begun(ModelRoot root) => Open(root, await Have(root, unlocked: 5, tokens: 20));

    /// <summary>The first of what is explained there.</summary>
    [Sample]
    public static async Task Explained(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 0, tokens: 10);
        // Have marks the tooltip as seen, so this must come after it and before the screen opens.
        root.CollectionsUIManager.Model.HasSeenTooltipFTUE = false;
        Open(root, collection);
        // Keeps the sample running for three seconds after the screen has opened.
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    /// <summary>The other one, whichever runs in the gallery.</summary>
    [Sample]
    public static async Task DeepSea(ModelRoot root)
    {
        string[] things =
        [
            "sticker_hugs",
            "sticker_zigzag",
            "tileset_wave",
            "profile_frame_atoll",
            "sticker_pinch",
            "sticker_splash",
            "profile_frame_porthole",
            "tileset_coral",
        ];
        var collection = await Have(root, unlocked: 5, tokens: 20);
        collection.ClientConfigs.ThemeKey = "collection_deep_sea";
        // Pairs by position, and each item keeps its type, price and state. The names must
        // therefore follow the order of types in the fetched items. Zip ends with the shorter
        // list, so items beyond the eighth would be dropped.
        collection.Items = [.. collection.Items.Zip(things, Copy)];
        // Needs a final piece in the fetched collection.
        collection.Capstone = Copy(collection.Capstone!, "tileset_deluxe_tide");
        Open(root, collection);

        // A new item is needed, as ProductIdentifier can be set only at creation.
        static CollectionItemModel Copy(CollectionItemModel item, string product) =>
            new()
            {
                CollectionsId = item.CollectionsId,
                ProductIdentifier = product,
                ProductType = item.ProductType,
                CostModel = item.CostModel,
                Unlocked = item.Unlocked,
                OwnedSince = item.OwnedSince,
            };
    }

    /// <summary>
    /// With eight items this is 8 of 8, and IsCapstoneUnlocked is true; with nine it would be 8 of
    /// 9, and false.
    /// </summary>
    [Sample]
    public static async Task Complete(ModelRoot root) => Open(root, await Have(root, unlocked: 8, tokens: 20));

    [Sample]
    public static async Task Over(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 5, tokens: 20);
        // Ended before the screen opens, so that it is built from the expired state.
        End(collection);
        Open(root, collection);
    }

    /// <summary>
    /// No item is unlocked by Have, and 20 tokens are there to pay with.
    /// </summary>
    [Sample]
    public static async Task Sticker(ModelRoot root) =>
        ShowItem(root, CoinProductType.Sticker, await Have(root, 0, 20));

    /// <summary>
    /// With eight unlocked the first frame is among them, as long as it is one of the first eight
    /// items.
    /// </summary>
    [Sample]
    public static async Task Frame(ModelRoot root) =>
        ShowItem(root, CoinProductType.ProfileFrame, await Have(root, 8, 20));

    [Sample]
    public static async Task Tiles(ModelRoot root) => ShowItem(root, CoinProductType.Tileset, await Have(root, 0, 20));

    /// <summary>
    /// Only three items are unlocked, so the dialog shows the final piece before it is earned.
    /// </summary>
    [Sample]
    public static async Task FinalPiece(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CollectionItemDialogViewModel>(
            (await Have(root, unlocked: 3, tokens: 10)).Capstone!
        );

    [Sample]
    public static async Task Unlocked(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 3, tokens: 10);
        // Have unlocks the items 0 to 2, so this is the next one.
        root.DialogManager.SpawnDialogWithData<CollectionsItemUnlockDialogViewModel>(collection.Items[3]);
    }

    [Sample]
    public static async Task NeedsTokens(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 3, tokens: 10);
        // The last item, which is beyond the three that Have unlocks.
        root.DialogManager.SpawnDialogWithData<CollectionsNeedMoreTokensDialogViewModel>(collection.Items[^1]);
    }

    /// <summary>
    /// The callback does nothing, as the sample has nowhere to go on to.
    /// </summary>
    [Sample]
    public static async Task HowToGetMore(ModelRoot root) =>
        root.CollectionsUIManager.ShowNeedMoreTokensDialogGeneric(await Have(root, 3, 10), static () => { });

    [Sample]
    public static async Task Finale(ModelRoot root)
    {
        root.DialogManager.SpawnDialogWithData<CollectionsCapstoneRewardDialogViewModel>(
            await Have(root, unlocked: 8, tokens: 0)
        );
        // Keeps the sample running for three seconds while the dialog is open.
        await TaskUtil.Delay(TimeSpan.FromSeconds(3));
    }

    [Sample]
    public static async Task LeftOver(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 8, tokens: 40);
        // It ended one day ago, which is within the 30 days in which
        // IsWithinExchangeTokenTimeframe is true.
        End(collection);
        root.CollectionsUIManager.ShowCollectionExchangeTokensDialog(collection, "sample");
    }

    /// <summary>
    /// Unlike LeftOver, the collection is still running here.
    /// </summary>
    [Sample]
    public static async Task LeftOverSoon(ModelRoot root) =>
        root.CollectionsUIManager.ShowCollectionExchangeTokensDialog(await Have(root, 8, 40), "sample");

    [Sample]
    public static async Task Intro(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CollectionsIntroFTUEDialogViewModel>(await Have(root, 0, 10));

    /// <summary>
    /// The dialog gets two values as its data, the collection and true, hence the array.
    /// </summary>
    [Sample]
    public static async Task EndsSoon(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CollectionsIntroDialogViewModel>(null, [await Have(root, 3, 10), true]);

    [Sample]
    public static async Task FirstTokens(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CollectionsCoinIntroDialogViewModel>(await Have(root, 0, 10));

    [Sample]
    public static async Task Unlockable(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<CollectionsItemUnlockableDialogViewModel>(await Have(root, 0, 10));

    [Sample]
    public static async Task Info(ModelRoot root) =>
        root.CollectionsUIManager.ShowInfoDialog(await Have(root, unlocked: 3, tokens: 10));

    /// <summary>The end of a collection is announced there, too.</summary>
    [Sample]
    public static async Task InTheInbox(ModelRoot root)
    {
        var collection = await Have(root, unlocked: 3, tokens: 10);
        // The inbox must be ready before the popup is shown, as the sample looks for its message
        // there afterwards.
        await root.InboxManager.WhenInitialized;
        collection.ReminderDialogSurfaceCount = 1;
        // Last depends on the order of Popups; another one added at the end would be shown
        // instead.
        root.CollectionsUIManager.Popups.Last().Show();
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
        // Clears away the popup after a second, so that the inbox opens on its own.
        root.DialogManager.ForceCloseAllDialogs();
        root.DialogManager.SpawnDialogWithData<UIScreenInboxViewModel>();
    }

    [Sample]
    public static async Task AmongThings(ModelRoot root)
    {
        // Called for what it sets up; the collection itself isn't needed.
        await Have(root, unlocked: 3, tokens: 10);
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        var profile = root.DialogManager.SpawnDialogWithData<MyProfileViewModel>()!;
        // ShowThings is called on the loaded profile, so Dialog isn't touched before this has
        // completed.
        await profile.WhenLoadComplete;
        profile.Dialog!.Get<MyProfileViewModel>()!.ShowThings();
    }

    /// <summary>
    /// Opens the screen with the same kind of parameters that a navigation to it carries.
    /// </summary>
    private static void Open(ModelRoot root, CollectionModel collection) =>
        root.DialogManager.SpawnDialogWithData<CollectionsScreenViewModel>(
            new CollectionsNavigationRouteParameters(collection)
        );

    /// <summary>
    /// Takes the first item of the type and throws if the collection has none.
    /// </summary>
    private static void ShowItem(ModelRoot root, CoinProductType type, CollectionModel collection) =>
        root.DialogManager.SpawnDialogWithData<CollectionItemDialogViewModel>(
            collection.Items.First(item => item.ProductType == type)
        );

    /// <summary>
    /// One day in the past: the time left is negative, so IsActive is false.
    /// </summary>
    private static void End(CollectionModel collection) =>
        collection.ExpiryAtTimestamp = TimeUtils.ServerUnix() - TimeUtils.DayInSeconds;

    /// <summary>
    /// Brings the game to a known state and returns the first active collection, throwing if there
    /// is none. The first items, as many as unlocked says, become the player's, and the balance
    /// becomes tokens. Both are changed only in the models here. More unlocked than there are items
    /// just unlocks them all.
    /// </summary>
    private static async Task<CollectionModel> Have(ModelRoot root, int unlocked, int tokens)
    {
        await root.CollectionsUIManager.WhenInitialized;
        // The result is dropped; the call is here for the lookup alone.
        _ = root.Get<CollectionsDLCSystem>();
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.CustomTilesManager.FetchCustomTilesData(force: true);
        // Products and inventory must both have come before the balance is set below.
        await root.EconomyManager.HasFetchedCoinProducts.WhenValueIsTrueAsync();
        await root.EconomyManager.HasFetchedInventorySinceColdLaunch.WhenValueIsTrueAsync();
        await root.CollectionsManager.FetchCollections(force: true);
        // What a new player gets comes now, and after it all that he has. It would take the tokens back.
        await TaskUtil.Delay(TimeSpan.FromSeconds(0.5));
        var collection = root.CollectionsManager.ActiveCollections.First();
        // OwnedSince gets a real time too, because the item dialog names a date only where it is
        // above 0. Later items stay as they were fetched.
        foreach (var item in collection.Items.Take(unlocked))
            (item.Unlocked, item.OwnedSince) = (true, collection.StartedAtTimestamp);
        // This and the next two calls mark introductions as seen; Explained takes one of them
        // back.
        collection.HasSeenCapstoneUnlockAnimation = true;
        root.CollectionsUIManager.SetHasSeenMainIntroFTUE();
        root.CollectionsUIManager.SetTooltipFTUESeen();
        // Replaces the whole entry, so the balance is exactly tokens, whatever the guest had.
        root.EconomyManager.Model.InventoryItemMap[collection.Token!] = new(collection.Token!) { Uses = tokens };
        return collection;
    }
}
