/*
 * Turns what the player sees and does with collections into calls of Counters.Count. Most methods
 * go through the private Count, which puts them under "collections_rewards_pass"; those on
 * left-over tokens go under "collections_excess_tokens". Callers say what happened, and the
 * strings are chosen here. Nothing is kept between calls. The strings are what the counts are told
 * apart by, so changing one splits a count from its earlier values.
 */
using Lexaloo.Common.Enumerations;

namespace Lexaloo.Goals;

/// <summary>What is counted of collections.</summary>
public static class CollectionTaxonomy
{
    /// <summary>
    /// The first argument for most counts, but the second in TrackSessionStat.
    /// </summary>
    private const string RewardsPass = "collections_rewards_pass";
    private const string ExcessTokens = "collections_excess_tokens";
    private const string ExcessTokensDialog = "excess_tokens_dialog";
    private const string CosmeticOverlay = "cosmetic_overlay";

    /// <summary>
    /// Read at each count, so a pass bought meanwhile shows in the next one. Without a root it is
    /// "seasonpass_free".
    /// </summary>
    private static string SeasonPassStatus =>
        ModelRoot.Instance?.RewardsPassManager.HasVipForCurrentSeason is true ? "seasonpass_paid" : "seasonpass_free";

    /// <summary>
    /// The balance is the value; the two numbers of collections are sent as text. With a balance of
    /// 12 and 3 expired, 1 of them complete, the texts are "3" and "1" and the value is 12.
    /// </summary>
    public static void TrackSessionStat(int balance, int expired, int expiredComplete) =>
        Counters.Count(
            "collections_currency",
            RewardsPass,
            $"{expired}",
            $"{expiredComplete}",
            genus: SeasonPassStatus,
            value: balance
        );

    /// <summary>
    /// Takes the parts of an item one by one, so it can be called without the model.
    /// </summary>
    public static void TrackUnlockItemError(string collectionId, CoinProductType type, string item) =>
        Count("view", "error_dialog", "unlock_error", collectionId, type, item);

    public static void TrackCollectionInventoryCardClicked(string collectionId) =>
        Count("click", "inventory", null, collectionId);

    /// <summary>
    /// The value is how many items are unlocked, and the attribute joins time and completeness. In
    /// an ended collection with 3 of 8 unlocked they are 3 and "expired_incomplete". A collection
    /// that hasn't begun isn't active either, and gets an "expired" name as well.
    /// </summary>
    public static void TrackCollectionLobbyView(CollectionModel collection) =>
        Counters.Count(
            RewardsPass,
            "view",
            "collection_page",
            family: collection.Id,
            genus: SeasonPassStatus,
            value: collection.CapstoneUnlockProgress,
            attribute: (collection.IsActive(), collection.IsCapstoneUnlocked) switch
            {
                (true, true) => "complete",
                (true, false) => "in_progress",
                (false, true) => "expired_complete",
                (false, false) => "expired_incomplete",
            }
        );

    public static void TrackCollectionCoinWalletToolTipClick(string collectionId) =>
        Count("view", "collection_page", "tooltip", collectionId);

    public static void TrackCollectionInfoButtonClick(string collectionId) =>
        Count("click", "collection_info_button", null, collectionId);

    /// <param name="state">As "capstone" or "locked_active".</param>
    public static void TrackItemCardClick(CollectionItemModel item, string state) =>
        Count("click", "collection_page", state, item);

    /// <summary>
    /// Says whether the player could pay when he pressed, not whether the unlocking then succeeded.
    /// </summary>
    public static void TrackItemOverlayCTAClick(CollectionItemModel item, bool unlockable) =>
        Count("click", CosmeticOverlay, unlockable ? "unlockable" : "locked", item);

    /// <summary>
    /// The source tells the places apart from which an item is put on, as "collection_page" for the
    /// cell and "cosmetic_overlay" for the dialog.
    /// </summary>
    public static void TrackEquipItem(CollectionItemModel item, string source, bool isCapstone) =>
        Count("click_cta", source, isCapstone ? "capstone" : "unlocked", item);

    /// <summary>
    /// Declining is counted as well: "not_now" then stands in the place of "click".
    /// </summary>
    public static void TrackUnlockSuccessOverlayCTAClick(CollectionItemModel item, bool equipSelected) =>
        Count(equipSelected ? "click" : "not_now", "unlocked_confirmation", "unlocked", item);

    /// <param name="action">"view" or "click".</param>
    public static void TrackCollectionCoinFTUEInteraction(string collectionId, string action) =>
        Count(action, "collection_coin_ftue", null, collectionId);

    /// <inheritdoc cref="TrackCollectionCoinFTUEInteraction"/>
    public static void TrackCollectionFTUEInteraction(string collectionId, string action) =>
        Count(action, "collection_ftue", null, collectionId);

    /// <inheritdoc cref="TrackCollectionCoinFTUEInteraction"/>
    public static void TrackCollectionReminderOverlayInteraction(string collectionId, string action, bool isEnding) =>
        Count(action, "collection_reminder", isEnding ? "collection_end" : "collection_start", collectionId);

    /// <inheritdoc cref="TrackCollectionCoinFTUEInteraction"/>
    public static void TrackCollectionUnlockAvailableOverlayInteraction(string collectionId, string action) =>
        Count(action, "enough_collection_coins", null, collectionId);

    /// <summary>
    /// Takes no action, as only the view is counted.
    /// </summary>
    public static void TrackCollectionToolTipFTUEView(string collectionId) =>
        Count("view", "collection_page_ftue_tooltip", null, collectionId);

    /// <param name="trigger">Where the player was shown it.</param>
    public static void TrackCollectionExcessTokensDialogView(
        string collectionId,
        IReadOnlyList<CollectionExcessTokensRewardModel> rewards,
        int tokens,
        string trigger
    ) => CountExchange("view", collectionId, rewards, tokens, trigger);

    /// <inheritdoc cref="TrackCollectionExcessTokensDialogView"/>
    public static void TrackCollectionExcessTokensDialogClose(
        string collectionId,
        IReadOnlyList<CollectionExcessTokensRewardModel> rewards,
        int tokens,
        string trigger
    ) => CountExchange("close", collectionId, rewards, tokens, trigger);

    /// <summary>
    /// Counts the one reward that was chosen, while view and close name the rewards on offer. The
    /// quantity is sent as text, and the value is the number of tokens.
    /// </summary>
    public static void TrackCollectionExcessTokensDialogExchange(
        string collectionId,
        CollectionExcessTokensRewardModel reward,
        int tokens
    ) =>
        Counters.Count(
            ExcessTokens,
            "exchange",
            ExcessTokensDialog,
            reward.RewardType.GetEnumStringValue(),
            $"{reward.Quantity}",
            value: tokens,
            attribute: collectionId
        );

    /// <summary>
    /// The trigger goes to genus, as it does in CountExchange.
    /// </summary>
    public static void TrackCollectionGetMoreTokensDialogView(int tokens, string trigger) =>
        Counters.Count(ExcessTokens, "view", ExcessTokensDialog, "get_more_tokens_cta", genus: trigger, value: tokens);

    /// <summary>
    /// By position: after the button comes where it leads, then the trigger as genus and the tokens
    /// as value.
    /// </summary>
    public static void TrackCollectionGetMoreTokensDialogClick(int tokens, string trigger) =>
        Counters.Count(
            ExcessTokens,
            "click",
            "get_more_tokens_dialog",
            "get_more_tokens_cta",
            "rewards_pass_goals",
            trigger,
            tokens
        );

    /// <summary>
    /// Names the first two rewards in the order of the list and leaves out further ones. With a
    /// single reward the second name is "", and with none both are. Quantities aren't sent.
    /// </summary>
    private static void CountExchange(
        string action,
        string collectionId,
        IReadOnlyList<CollectionExcessTokensRewardModel> rewards,
        int tokens,
        string trigger
    ) =>
        Counters.Count(
            ExcessTokens,
            action,
            ExcessTokensDialog,
            rewards.ElementAtOrDefault(0)?.RewardType.GetEnumStringValue() ?? "",
            rewards.ElementAtOrDefault(1)?.RewardType.GetEnumStringValue() ?? "",
            trigger,
            tokens,
            collectionId
        );

    /// <summary>
    /// Takes collection, type and product from the item, so that counts of an item are filled
    /// alike.
    /// </summary>
    private static void Count(string kingdom, string phylum, string? state, CollectionItemModel item) =>
        Count(kingdom, phylum, state, item.CollectionsId, item.ProductType, item.ProductIdentifier);

    /// <summary>
    /// The way for counts under RewardsPass that have no value. The type goes to genus and the
    /// product to attribute; both are null when the count is about the collection as a whole. The
    /// state may be null, too.
    /// </summary>
    private static void Count(
        string kingdom,
        string phylum,
        string? state,
        string collectionId,
        CoinProductType? type = null,
        string? item = null
    ) => Counters.Count(RewardsPass, kingdom, phylum, state, collectionId, type?.GetEnumStringValue(), attribute: item);
}
