using Brisko.Core.QLogger;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Json;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Knows which of the things that wait for the player are surprises, and opens them.</summary>
public sealed class MysteryBoxManager : InjectableBaseWithModel<MysteryBoxManagerModel>
{
    private const string MysteryBoxPrefix = "mystery_box_";

    private readonly EconomyManager _economy;
    private readonly RewardsManager _rewards;
    private readonly IProtoDatabase _rows;

    public MysteryBoxManager(EconomyManager economy, RewardsManager rewards, IProtoDatabase rows)
    {
        (_economy, _rewards, _rows) = (economy, rewards, rows);
        Init(economy, rewards);
    }

    public static bool IsMysteryBoxPackageId(string? id) =>
        id?.Contains(MysteryBoxPrefix, StringComparison.Ordinal) is true;

    /// <param name="assetName">The look, as a box's package names it.</param>
    public ProtoMysteryBoxDefinition? GetMysteryBoxDefinition(string? assetName) =>
        string.IsNullOrEmpty(assetName) ? null : _rows.GetDataByTypeAndId<ProtoMysteryBoxDefinition>(assetName);

    public bool IsSupportedMysteryBoxAssetName(string? assetName) => GetMysteryBoxDefinition(assetName) is not null;

    /// <summary>The boxes that wait; with a kind, all that waits of that, as features may also give a thing without a box.</summary>
    public IEnumerable<MysteryBoxModel> GetUnclaimedMysteryBoxes(
        ClaimType? claimType = null,
        bool? isAcknowledged = null,
        IReadOnlyCollection<string>? packageIds = null
    ) =>
        from item in _economy.ClaimableItemMap.Values
        where claimType is null ? IsMysteryBox(item) : item.Data.ClaimType.Value == claimType
        let box = new MysteryBoxModel(item, Model.Acknowledged.Contains(item.Id))
        where isAcknowledged is null || box.IsAcknowledged == isAcknowledged
        where packageIds is null || packageIds.Contains(item.Data.PackageIdentifier)
        select box;

    public void MarkMysteryBoxAsAcknowledged(long id)
    {
        Model.Acknowledged.IntersectWith(_economy.ClaimableItemMap.Keys);
        if (_economy.ClaimableItemMap.ContainsKey(id) && Model.Acknowledged.Add(id))
            Save();
    }

    /// <summary>Opens boxes. Who claims one again gets the same once more, so a lost answer costs nothing.</summary>
    /// <returns>None when nothing came yet. It will, and shows by itself then.</returns>
    public async Task<MysteryBoxRewardsData?> Claim(IReadOnlyCollection<long> ids)
    {
        var claimed = await _economy.ClaimClaimableInventoryItems(ids)
            ?? await _economy.ClaimClaimableInventoryItems(ids);
        var data = _rewards.GenerateMysteryBoxRewardsData([
            .. (claimed ?? []).Values.SelectMany(static items => items),
        ]);
        if (!data.IsEmpty)
            return data;
        Log<MysteryBoxManager>.Error("No Rewards Granted for {0}", string.Join(", ", ids));
        return null;
    }

    /// <param name="experiment">The one in which the feature that gives the box describes it.</param>
    /// <returns>What may be in it; nothing for a package without a surprise, none when nobody knows.</returns>
    public IReadOnlyList<PreviewItem>? GetRollPreviewDataForMysteryBoxPackageId(
        string packageId,
        ExvoResult? experiment
    ) =>
        RollOf(packageId) is not { } roll
            ? []
            : experiment
                ?.GetJSONVariable<MysteryBoxConfigData>(roll, LexaJsonSerializer.ServerResponseSettings)
                ?.RollPreview;

    private string? RollOf(string packageId) =>
        _economy
            .GetPackageModel(packageId)
            ?.PackageProducts.FirstOrDefault(static line =>
                line.Product.ProductType.Value == CoinProductType.Exvo
                && line.ProductIdentifier.StartsWith(MysteryBoxPrefix, StringComparison.Ordinal)
            )
            ?.ProductIdentifier;

    private bool IsMysteryBox(ClaimableItemModel item) =>
        _economy
            .GetPackageModel(item.Data.PackageIdentifier)
            ?.PackageProducts.Any(static line =>
                IsMysteryBoxPackageId(line.ProductIdentifier)
                || EconomyManager.IsProductTimedPowerup(line.ProductIdentifier)
            )
            is true;
}
