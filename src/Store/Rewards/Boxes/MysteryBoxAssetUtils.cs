/*
 * Finds the pictures, names and texts for boxes and for the things previewed in them. A box is
 * looked up by its asset name in the manager's definitions, through one helper that logs what is
 * missing. A previewed thing takes its name and icon from a fixed table, and its wording from its
 * type and its range. The info dialog's cells and the hint lines read the same members, so both
 * word a thing alike.
 */
namespace Lexaloo.Store;

/// <summary>How boxes look, and what is said of the things that may be in them.</summary>
public static class MysteryBoxAssetUtils
{
    /// <summary>
    /// A type that isn't listed gives a tuple of two nulls, not an exception: its icon path is null
    /// and its name key falls back to the empty string.
    /// </summary>
    private static readonly Dictionary<PreviewItemType, (string NameKey, string Icon)> Items = new()
    {
        [PreviewItemType.Coin] = ("object.Coin", "pictures/coin"),
        [PreviewItemType.CustomTile] = ("mystery_box_tiles", "pictures/tiles/pieces"),
        [PreviewItemType.PowerUp] = ("object.PowerUp", "stickers/sparkles"),
        [PreviewItemType.ProfileFrame] = ("object.ProfileFrame", "stickers/framed-picture"),
        [PreviewItemType.SoloChallengeTicket] = ("object.SoloChallengeTicket", "stickers/ticket"),
        [PreviewItemType.ForesightPowerup] = ("object.Foresight", "stickers/crystal-ball"),
        [PreviewItemType.TimedWordRadar] = ("mystery_box_timed_word_radar", "stickers/bullseye"),
        [PreviewItemType.TimedSwapPlus] = ("mystery_box_timed_swap_plus", "stickers/counterclockwise-arrows-button"),
        [PreviewItemType.ClubTrophy] = ("object.Trophy", "stickers/trophy"),
        [PreviewItemType.CollectionToken] = ("object.CollectionToken", "stickers/coin"),
    };

    extension(MysteryBoxManager boxes)
    {
        public string? GetSkeletonSkinName(string? assetName) => boxes.Find(assetName)?.SpineSkinName;

        public string? GetTitleLocKey(string? assetName) => boxes.Find(assetName)?.TitleKey;

        public IAssetRef<object>? GetIconAsset(string? assetName) => boxes.Find(assetName)?.IconRef;

        public IAssetRef<object>? GetOpenIconAsset(string? assetName) => boxes.Find(assetName)?.OpenIconRef;

        /// <summary>For places where the usual picture doesn't fit, if there is another.</summary>
        public IAssetRef<object>? GetAlternateIconAsset(string? assetName) =>
            boxes.Find(assetName) is { } look ? look.AlternateIconRef ?? look.IconRef : null;

        // Logs an error and returns null for an unknown name, which the callers pass on as null.
        // They look it up at each read, so one missing definition can be logged many times.
        // ShowContentsOfBox asks the manager directly, since there a package without a box is an
        // ordinary case.
        private ProtoMysteryBoxDefinition? Find(string? assetName)
        {
            var look = boxes.GetMysteryBoxDefinition(assetName);
            if (look is null)
                Log<MysteryBoxManager>.Error("Missing mystery box definition for {0}", assetName);
            return look;
        }
    }

    /// <summary>
    /// The order of the cases in DescriptionKey matters. Timed things come first, as their Max is
    /// in seconds and is shown as a time. Then Min below 1 wins over equal ends: 0 to 5 and 0 to 0
    /// are both "up to", 3 to 3 is a plain amount, 2 to 5 a range.
    /// </summary>
    extension(PreviewItem item)
    {
        public bool IsTimedReward => item.Name.Value is PreviewItemType.TimedSwapPlus or PreviewItemType.TimedWordRadar;

        public IAssetRef<object>? Icon => AssetRef.Of(Items.GetValueOrDefault(item.Name.Value).Icon);

        /// <summary>For the description.</summary>
        public IReadOnlyDictionary<string, object?> Replacements =>
            new Dictionary<string, object?>
            {
                ["min_range_value"] = item.Min,
                ["max_range_value"] = item.Max,
                ["up_to_amount_value"] = item.Max,
                ["item_amount_value"] = item.Max,
                ["time_value"] = LocTimeUtils.SecondsAsFormattedString(item.Max, 2),
                ["item_name"] = LocMain.Noun(Items.GetValueOrDefault(item.Name.Value).NameKey ?? "", item.Max),
            };

        /// <summary>"up to 5 coins", "3 coins" or "2 to 5 coins".</summary>
        public string DescriptionKey =>
            item switch
            {
                { IsTimedReward: true } => "mystery_box_timed_item_description",
                { Min: < 1 } => "mystery_box_upto_item_description",
                _ when item.Min == item.Max => "mystery_box_item_description",
                _ => "mystery_box_range_item_description",
            };

        /// <summary>For a hint about what may be in a box.</summary>
        public TooltipListData HintLine =>
            new(item.Icon as IAssetRef<Sprite>, LocMain.Key(item.DescriptionKey), item.Replacements);
    }
}
