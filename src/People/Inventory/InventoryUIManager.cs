using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>Knows what of the player's things his profile shows.</summary>
public sealed class InventoryUIManager : InjectableBase, IInventoryUIManager
{
    private static readonly InventorySectionType[] FeaturesThere = [InventorySectionType.Stickers];

    private readonly IExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly StickersManager _stickers;
    private readonly DialogManager _dialogs;

    public InventoryUIManager(
        IExvoManager experiments,
        EconomyManager economy,
        StickersManager stickers,
        DialogManager dialogs
    )
    {
        (_experiments, _economy, _stickers, _dialogs) = (experiments, economy, stickers, dialogs);
        Init(economy, stickers, dialogs);
    }

    public bool IsV2Enabled => Optimization?.GetOrDefaultVariable("enabled", false) == true;

    /// <summary>What the player hasn't looked at yet.</summary>
    public int UnseenCount => _stickers.UnseenStickerCount;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Inventory);

    public static string GetCategoryTitle(InventoryCategory category) =>
        $"inventory_category_{category.GetEnumStringValue()}_header_title";

    /// <summary>The rows in their order. One that is named twice, or whose feature isn't there, is left out.</summary>
    public IReadOnlyList<InventoryCategoryModel> GetCategories()
    {
        var rows =
            from config in Optimization?.GetJSONVariable<InventoryCategoryConfig[]>("category_order") ?? []
            from name in config.Sections ?? []
            let section = ParseSection(name)
            where section is not null && FeaturesThere.Contains(section.Value)
            select (Category: config.Category.StringEnumOrDefault<InventoryCategory>(), Section: section.Value);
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

    /// <summary>One of them, larger.</summary>
    public void ShowSticker(StickersModel sticker)
    {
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
        _dialogs.SpawnDialogWithData<InventoryItemDefaultViewModel>(null, [sticker]);
        InventoryTaxonomy.TrackInventoryDialogView(sticker.StickerId, InventoryTaxonomy.InventoryStickers, source);
    }

    /// <returns>None for those that everybody has.</returns>
    public string? GetDate(StickersModel sticker) => _economy.GetInventoryModel(sticker.StickerId)?.CreatedAt;

    private long GetTime(StickersModel sticker) =>
        TimeUtils.TryParseTimestamp(GetDate(sticker), out var time) ? time : 0;

    private static InventorySectionType? ParseSection(string name) =>
        StringEnumExtensions.TryParseStringEnum<InventorySectionType>(name, out var section) ? section : null;
}
