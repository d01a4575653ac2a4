using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Game;

namespace Lexaloo.People;

/// <summary>Knows what of the player's things his profile shows.</summary>
public sealed class InventoryUIManager : InjectableBase
{
    private readonly IExvoManager _experiments;
    private readonly EconomyManager _economy;
    private readonly StickersManager _stickers;

    public InventoryUIManager(IExvoManager experiments, EconomyManager economy, StickersManager stickers)
    {
        (_experiments, _economy, _stickers) = (experiments, economy, stickers);
        Init(economy, stickers);
    }

    public bool IsV2Enabled =>
        _experiments.GetOptimization(ExvoOptimizations.Inventory)?.GetOrDefaultVariable("enabled", false) == true;

    /// <summary>Those that run for a while have no number.</summary>
    public IEnumerable<InventoryItemModel> GetOwnedHelpers() =>
        _economy.PowerupInventoryItemModels.Where(static item =>
            !EconomyManager.IsProductTimedPowerup(item.ProductIdentifier)
        );

    /// <summary>The newest first. Those that everybody has come last.</summary>
    public List<StickersModel> GetOwnedStickers() =>
        [.. _stickers.InventoryOrderedOwnedStickers.OrderByDescending(GetTime)];

    /// <returns>None for those that everybody has.</returns>
    public string? GetDate(StickersModel sticker) => _economy.GetInventoryModel(sticker.StickerId)?.CreatedAt;

    private long GetTime(StickersModel sticker) =>
        TimeUtils.TryParseTimestamp(GetDate(sticker), out var time) ? time : 0;
}
