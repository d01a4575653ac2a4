/*
 * Decides which rows the inventory of a profile has, in which order, and which stickers stand in
 * them. The order comes from an experiment; the things themselves are read from the managers of
 * stickers, frames, tiles, badges and the economy at each call, and nothing is kept here.
 * ShowSticker opens the dialog for one sticker, with a way to get it if the player hasn't got it.
 * The rewards pass, the collections and the ways to things are reached through functions, since
 * any of them may be missing.
 */
using Lexaloo.Board;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Knows what of the player's things his profile shows.</summary>
public sealed class InventoryUIManager : InjectableBase, IInventoryUIManager
{
    private readonly IExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly StickersManager _stickers;
    private readonly ProfileFramesManager _frames;
    private readonly CustomTilesManager _tiles;
    private readonly BadgeCaseScreenUIManager _badges;
    private readonly DialogManager _dialogs;
    private readonly FeatureProgressionManager _progression;
    /// <summary>
    /// Asked at each use. Null means there is no pass, and then there are no limited stickers.
    /// </summary>
    private readonly Func<IRewardsPassManager?> _pass;
    private readonly Func<ICollectionsShelf?> _collections;
    /// <summary>
    /// Takes the id of a thing and gives the action that leads to it, or null if there is no way.
    /// </summary>
    private readonly Func<string, Action?> _getWayTo;

    public InventoryUIManager(
        IExvoManager experiments,
        EconomyManager economy,
        StickersManager stickers,
        ProfileFramesManager frames,
        CustomTilesManager tiles,
        BadgeCaseScreenUIManager badges,
        DialogManager dialogs,
        FeatureProgressionManager progression,
        Func<IRewardsPassManager?> pass,
        Func<ICollectionsShelf?> collections,
        Func<string, Action?> getWayTo
    )
    {
        (_experiments, _economy, _stickers) = (experiments, economy, stickers);
        (_frames, _tiles, _badges) = (frames, tiles, badges);
        (_dialogs, _progression, _pass) = (dialogs, progression, pass);
        (_collections, _getWayTo) = (collections, getWayTo);
        Init(economy, stickers, frames, tiles, badges, dialogs, progression);
    }

    public bool IsV2Enabled => Optimization.IsOn();

    /// <summary>Levels of the achievements offer their frames to be put on at once.</summary>
    public bool IsProfileFrameAchievementsEnabled => IsV2Enabled && Optimization.IsOn("profile_frame_achievements");

    /// <summary>What the player has got and not looked at yet. What everybody can still earn is no news about him.</summary>
    public int NewThingsCount =>
        _stickers.UnseenStickerCount
        + _frames.UnseenOwnedProfileFrames
        + _tiles.UnseenTilesCount
        + _badges.UnSeenBadgesCount;

    /// <summary>
    /// Read anew at each use. If it is null, GetCategories has no order to follow and returns an
    /// empty list.
    /// </summary>
    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Inventory);

    /// <summary>
    /// Builds a translation key, not the text itself. For the string "awards" it is
    /// inventory_category_awards_header_title.
    /// </summary>
    public static string GetCategoryTitle(InventoryCategory category) =>
        $"inventory_category_{category.GetEnumStringValue()}_header_title";

    /// <summary>The rows in their order. One that is named twice, or whose feature isn't there, is left out.</summary>
    public IReadOnlyList<InventoryCategoryModel> GetCategories()
    {
        // Flattens the configuration to pairs of category and row, in the order given. Missing
        // lists count as empty, and names that ParseSection doesn't know fall out here.
        var rows =
            from config in Optimization?.GetJSONVariable<InventoryCategoryConfig[]>("category_order") ?? []
            from name in config.Sections ?? []
            let section = ParseSection(name)
            where section is not null && IsThere(section.Value)
            select (Category: config.Category.StringEnumOrDefault<InventoryCategory>(), Section: section.Value);
        // Doubles go before the grouping, so a row stays where it is named first. Given awards
        // with badges and stickers, cosmetics with stickers and tile_styles, and awards again with
        // profile_frames, the result is awards with badges, stickers and profile_frames, then
        // cosmetics with tile_styles. A category left without rows doesn't appear, which keeps the
        // promise of InventoryCategoryModel.
        return
        [
            .. rows.DistinctBy(static row => row.Section)
                .GroupBy(static row => row.Category, static row => row.Section)
                .Select(static category => new InventoryCategoryModel(category.Key, [.. category])),
        ];
    }

    /// <summary>Those that run for a while have no number.</summary>
    public IEnumerable<InventoryItemModel> GetOwnedHelpers() =>
        _economy.PowerupInventoryItemModels.Where(static item =>
            !EconomyManager.IsProductTimedPowerup(item.ProductIdentifier)
        );

    /// <summary>The newest first. Those that everybody has come last.</summary>
    public List<StickersModel> GetOwnedStickers() =>
        [.. _stickers.InventoryOrderedOwnedStickers.OrderByDescending(GetTime)];

    /// <summary>
    /// Those that the player hasn't, and can earn in this season. What a feature gives comes with that feature.
    /// </summary>
    public IReadOnlyList<StickersModel> GetLimitedStickers() =>
        [
            .. from id in _pass()?.StickerRewards ?? []
            let sticker = _stickers.GetStickerModel(id)
            where
                sticker is not null && !_stickers.IsOwned(sticker) && IsFeatureThere(sticker.CoinProduct.FeatureSource)
            select sticker,
        ];

    /// <summary>One of them, larger. Who hasn't got it can go to where it is.</summary>
    public void ShowSticker(StickersModel sticker)
    {
        // The source is used for counting alone. No source, "none", "achievements" and
        // "collections" all become "core", while "clubs" stays "clubs".
        var source = sticker.CoinProduct.FeatureSource
            is { } feature
                and not ("none" or "achievements" or "collections")
            ? feature
            : "core";
        InventoryTaxonomy.TrackInventoryItemClicked(sticker.StickerId, InventoryTaxonomy.InventoryStickers, source);
        InventoryTaxonomy.TrackInventoryDialogCTAClicked(
            sticker.StickerId,
            InventoryTaxonomy.InventoryStickers,
            source
        );
        // Null if he owns the sticker or if nothing leads to it. The dialog then has its ordinary
        // button, which just closes it; otherwise the button closes it and follows the way. The
        // date in the body comes from the inventory entry, and without one the body is empty and
        // hidden.
        var way = _stickers.IsOwned(sticker) ? null : _getWayTo(sticker.StickerId);
        var data = new StandardDialogData
        {
            TitleText = sticker.DisplayName,
            Subtitle1Text = _stickers.GetStickerSetName(sticker) ?? "",
            BodyText = _economy.GetInventoryModel(sticker.StickerId)?.CreatedAt ?? "",
            PrimaryCtaText = way is null ? "collection_dialog_button" : "thing_show_where",
            PrimaryCta = way,
        };
        // The order matters: InventoryItemDefaultViewModel reads the dialog data first and the
        // sticker second.
        _dialogs.SpawnDialogWithData<InventoryItemDefaultViewModel>(null, [data, sticker]);
        InventoryTaxonomy.TrackInventoryDialogView(sticker.StickerId, InventoryTaxonomy.InventoryStickers, source);
    }

    /// <summary>
    /// Collections are the one row that depends on a feature being there. No shelf counts as no
    /// collections.
    /// </summary>
    private bool IsThere(InventorySectionType section) =>
        section != InventorySectionType.Collections || _collections()?.HasCollections is true;

    /// <summary>
    /// Keeps stickers out of GetLimitedStickers while the feature that gives them is locked.
    /// Collections hang on the milestone of the rewards pass. A source that isn't named here, or
    /// none, holds nothing back.
    /// </summary>
    private bool IsFeatureThere(string? source) =>
        source switch
        {
            "achievements" => _progression.IsFeatureUnlocked(MilestoneFeatureNames.Achievements),
            "collections" => _progression.IsFeatureUnlocked(MilestoneFeatureNames.RewardsPass),
            "clubs" => _progression.IsFeatureUnlocked(MilestoneFeatureNames.Clubs),
            _ => true,
        };

    /// <summary>
    /// The time by which GetOwnedStickers sorts. A sticker without an inventory entry, or with a
    /// date that can't be read, gets 0 and so falls behind those with a later time. Equal times
    /// keep the order of the stickers manager, as the sort is stable.
    /// </summary>
    private long GetTime(StickersModel sticker) =>
        TimeUtils.TryParseTimestamp(_economy.GetInventoryModel(sticker.StickerId)?.CreatedAt, out var time) ? time : 0;

    /// <summary>
    /// An unknown name gives null instead of an exception, so one strange entry in the
    /// configuration costs its own row and leaves the others.
    /// </summary>
    private static InventorySectionType? ParseSection(string name) =>
        StringEnumExtensions.TryParseStringEnum<InventorySectionType>(name, out var section) ? section : null;
}
