namespace Lexaloo.Store;

/// <summary>What is counted of the player's things.</summary>
public static class InventoryTaxonomy
{
    public const string InventoryStickers = "inventory_stickers";

    private const string InventoryFrames = "inventory_frames";
    private const string Flows = "flows";
    private const string Owned = "owned";

    public static void TrackInventoryClicked() => Counters.Count(Flows, "inventory", clazz: "view");

    /// <param name="section">As in "all_stickers".</param>
    public static void TrackInventoryHeaderPress(string section) =>
        Counters.Count(Flows, "inventory", clazz: "clicked", family: section);

    /// <param name="itemType">As in "inventory_stickers".</param>
    /// <param name="source">The feature through which it was got.</param>
    public static void TrackInventoryItemClicked(string itemId, string itemType, string source) =>
        Track("inventory_item_icon", "clicked", itemId, itemType, source);

    /// <summary>What was tapped opens a dialog.</summary>
    public static void TrackInventoryDialogCTAClicked(string itemId, string itemType, string source) =>
        Track("inventory_item_overlay", "cta_clicked", itemId, itemType, source);

    public static void TrackInventoryDialogView(string itemId, string itemType, string source) =>
        Track("inventory_item_overlay", "view", itemId, itemType, source);

    public static void TrackInfoTapped() => Counters.Count(Flows, "inventory_tiles", clazz: "info", family: "clicked");

    /// <param name="source">The feature through which one gets it.</param>
    public static void TrackTilesetIconClicked(string tilesetId, bool isOwned, string source) =>
        Counters.Count(
            Flows,
            "inventory_tiles",
            "inventory_item_icon",
            "clicked",
            tilesetId,
            isOwned ? Owned : "locked",
            attribute: source
        );

    /// <summary>The achievements have brought a frame, or should have.</summary>
    public static void TrackCollectRewards(string frameId, int level, bool isSuccessful) =>
        Counters.Count(
            "profile_frames",
            isSuccessful ? "success" : "failure",
            "achievements",
            family: frameId,
            value: level
        );

    public static void TrackProfileFrameRewardEquipCTAClicked(string frameId, int level) =>
        Counters.Count("profile_frames", "equip", "achievements", family: frameId, value: level);

    public static void TrackProfileFrameInfoTapped() =>
        Counters.Count(Flows, InventoryFrames, clazz: "info", family: "clicked");

    /// <summary>The picture on the player's own profile leads to his frames.</summary>
    public static void TrackProfileScreenAvatarClicked() =>
        Counters.Count(Flows, InventoryFrames, "profile_picture", "clicked");

    public static void TrackProfileFramesScreenViewed() => Counters.Count(Flows, InventoryFrames, clazz: "view");

    /// <param name="source">The feature through which it was got.</param>
    public static void TrackProfileFrameIconClicked(string frameId, string source) =>
        Track("inventory_item_icon", "clicked", frameId, InventoryFrames, source);

    /// <summary>The player wears another frame, or none any more.</summary>
    /// <param name="context">Where he has put it on or off.</param>
    /// <param name="source">The feature through which it was got.</param>
    public static void TrackEquipProfileFrame(string frameId, bool isEquipped, string context, string source) =>
        Counters.Count(Flows, InventoryFrames, context, NameSwitch(isEquipped), frameId, attribute: source);

    public static void TrackEquipProfileFrameFailed(string frameId, bool isEquipped) =>
        Counters.Count(Flows, "equip_profile_frame_failed", clazz: NameSwitch(isEquipped), family: frameId);

    private static string NameSwitch(bool isOn) => isOn ? "turn_on" : "turn_off";

    private static void Track(string what, string how, string itemId, string itemType, string source) =>
        Counters.Count(Flows, itemType, what, how, itemId, Owned, attribute: source);
}
