/*
 * Gives the player what waits for him, packages that cost nothing and the first gifts.
 * UpdateClaimables fills the map of waiting items from the inventory, and Waiting picks from it by
 * type. Claims and grants go to the back end through Change, whose callback shows the result
 * before the inventory comes: HandleClaimed takes claimed ids off the map, puts in what a goal has
 * brought, and hands the products to Add, which books them, tells listeners and saves.
 * HandleInventory starts GiveFirstGifts, which shares _awaitsFirstGifts and _player with it.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Events;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What the player is given.
public sealed partial class EconomyManager
{
    /// <summary>First gifts. Whoever has the product has had the package.</summary>
    private static readonly (string Product, string Package)[] InitialGrants =
    [
        ("lxo2_store_ftue_flag", "lxo2_store_ftue"),
        ("lxo2_hindsight_ftue_flag", "lxo2_hindsight_ftue"),
        ("lxo2_heat_map_ftue_flag", "lxo2_heat_map_ftue"),
        ("lxo2_tile_swap_plus_ftue_flag", "lxo2_tile_swap_plus_ftue"),
        ("lxo3_word_finder_ftue_flag", "lxo3_word_finder_ftue"),
        ("lxo3_tile_boost_powerup_ftue_flag", "lxo3_tile_boost_powerup_ftue"),
    ];

    /// <summary>All that waits for the player, by its ids.</summary>
    public IReadOnlyDictionary<long, ClaimableItemModel> ClaimableItemMap => Model.ClaimableItemMap;

    public IEnumerable<ClaimableItemModel> UnclaimedAchievementRewardsItems() =>
        Waiting(ClaimType.AchievementLevelUpReward, ClaimType.AchievementLevelBackfill);

    public IEnumerable<ClaimableItemModel> UnclaimedPersonalGoalItems() => Waiting(ClaimType.PersonalGoals);

    public IEnumerable<ClaimableItemModel> UnclaimedRewardsPassItems() => Waiting(ClaimType.SeasonPass);

    public IEnumerable<ClaimableItemModel> UnclaimedAchievements() =>
        Waiting(ClaimType.AchievementComplete, ClaimType.AchievementBackfill);

    public IEnumerable<ClaimableItemModel> UnclaimedTieredReferralsItems() => Waiting(ClaimType.TieredReferrals);

    /// <summary>
    /// The first that the map yields, or null when none waits.
    /// </summary>
    public ClaimableItemModel? UnclaimedReferralItem() => Waiting(ClaimType.ReferralsReward).FirstOrDefault();

    /// <summary>
    /// Leaves out a reward whose package GetPackageModel doesn't find.
    /// </summary>
    public IEnumerable<ClaimableItemModel> GetUnclaimedW2ERewards() =>
        Waiting(ClaimType.WatchToEarn).Where(item => GetPackageModel(item.Data.PackageIdentifier) is not null);

    /// <param name="failCallback">Gets the status of the answer, "0" without one.</param>
    /// <returns>What the player got, by the ids; none when it failed.</returns>
    public async Task<Dictionary<string, List<ClaimableItemResponse>>?> ClaimClaimableInventoryItems(
        IReadOnlyCollection<long> itemIds,
        Action<string>? failCallback = null
    )
    {
        // The callback runs as part of Change, so the map and the balances are already changed
        // when the caller gets the result. After a failure HandleClaimed gets null and changes
        // nothing.
        var answer = await Change(
            () => _service.ClaimClaimableInventoryItems(itemIds.Select(ToText)),
            answer => HandleClaimed(answer.PeekSuccessful() ? answer.ResponseValue : null)
        );
        if (answer.IsSuccessful)
            return answer.ResponseValue;
        Log<EconomyManager>.Error("Error while ClaimClaimableInventoryItems {0}", answer.ErrorInfo);
        failCallback?.Invoke(ToText(answer.Response?.Status ?? 0));
        return null;
    }

    /// <summary>As the other, and tells the player's level too.</summary>
    public async Task<InventoryItemsExtendedClaimResponse?> ExtendedClaimClaimableInventoryItems(
        IReadOnlyCollection<long> itemIds
    )
    {
        var answer = await Change(
            () => _service.ExtendedClaimClaimableInventoryItems(itemIds.Select(ToText)),
            answer => HandleClaimed(answer.PeekSuccessful() ? answer.ResponseValue?.ClaimableItems : null)
        );
        if (!answer.IsSuccessful)
        {
            Log<EconomyManager>.Error("Error while ExtendedClaimClaimableInventoryItems {0}", answer.ErrorInfo);
            return null;
        }
        // The claim may have raised the level, so the four numbers that came with it are merged
        // into the current user. Without a level in the answer, or without a current user, this is
        // left out and the claim still counts.
        if (answer.ResponseValue?.User is { } level)
            _users.CurrentUser?.MergeDataResponse(
                new UserDataResponse
                {
                    Level = level.Level,
                    Xp = level.Xp,
                    XpForCurrentLevel = level.XpForCurrentLevel,
                    XpToNextLevel = level.XpToNextLevel,
                }
            );
        return answer.ResponseValue;
    }

    /// <summary>Has the back end give a package that needn't be paid.</summary>
    /// <param name="throttleId">The back end gives the package once under the same one.</param>
    /// <param name="wish">Of the player, who gets it even if the answer is lost.</param>
    /// <param name="isQuiet">He has asked for nothing, and doesn't wait.</param>
    public async Task<ServiceClientResult<GrantPackageResponse>> GrantPackage(
        string packageIdentifier,
        string? throttleId = null,
        PackageWish? wish = null,
        bool isQuiet = false
    )
    {
        // The player's id is read inside the request below, so not before this wait has ended.
        await WhenInitialized;
        var answer = await Change(
            () => _service.GrantPackage(packageIdentifier, _users.CurrentUserId, throttleId, wish, isQuiet),
            answer =>
            {
                if (answer.PeekSuccessful() && answer.ResponseValue is { PackageProducts: { } lines })
                    Add(lines.Select(static line => (line.ProductIdentifier!, line.Quantity)));
            }
        );
        // An empty list of products passes as success; a missing one doesn't, and is logged,
        // counted and returned as an error below.
        if (answer is { IsSuccessful: true, ResponseValue.PackageProducts: not null })
            return answer;
        Log<EconomyManager>.Error("Error while GrantPackage for {0}: Error: {1}", packageIdentifier, answer.ErrorInfo);
        EconomyTaxonomy.TrackGrantFailed(packageIdentifier, answer.Response?.Status, answer.Response?.Text);
        // An answer that names nothing says nothing.
        return answer.IsSuccessful
            ? new(TransportError.CouldNotDeserializeResponse, answer.Request, answer.Response)
            : answer;
    }

    /// <summary>What was in something that was claimed.</summary>
    public static IEnumerable<(string Product, int Count)> ProductsOf(ClaimableItemResponse item) =>
        from line in item.Data?.CoinProducts ?? item.Package ?? []
        let count = StringUtil.TryParseInvariant(line.Value, out int value) ? value : 0
        where item.Data is not null && count > 0
        select (line.Key, count);

    /// <summary>
    /// Ids go over the wire as text, so they must look the same whatever language the device is set
    /// to.
    /// </summary>
    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static string ToText(int number) => ToText((long)number);

    /// <summary>
    /// The query is lazy and reads the live map each time it is gone through. Take a list first if
    /// items are to be claimed meanwhile, as claiming changes the map.
    /// </summary>
    private IEnumerable<ClaimableItemModel> Waiting(params ClaimType[] types) =>
        Model.ClaimableItemMap.Values.Where(item => types.Contains(item.Data.ClaimType.Value));

    /// <summary>Has what waits be exactly what the back end tells.</summary>
    private bool UpdateClaimables(List<ClaimableInventoryItemResponse> told)
    {
        // Copied into a set of its own before the map is cleared, since Keys only mirrors the map
        // and would be empty afterwards.
        var known = Model.ClaimableItemMap.Keys.ToHashSet();
        Model.ClaimableItemMap.Clear();
        foreach (var item in told)
            if (item is { Id: not 0, Data: { } data })
                Model.ClaimableItemMap[item.Id] = new ClaimableItemModel(item.Id, data);
            else
                Log<EconomyManager>.Warn("Claimable item response data is null");
        // Only ids are compared: 1 and 2 followed by 2 and 3 is a change, while the same ids in
        // another order are none.
        return !known.SetEquals(Model.ClaimableItemMap.Keys);
    }

    private void HandleClaimed(Dictionary<string, List<ClaimableItemResponse>>? claimed)
    {
        foreach (var (id, items) in claimed ?? [])
        {
            // An id that isn't a number takes nothing off the map, but its items are still added
            // below.
            if (StringUtil.TryParseInvariant(id, out long number))
                Model.ClaimableItemMap.Remove(number);
            foreach (var item in items)
            {
                // Goes before Add, which saves: the new waiting items are then in the map already.
                AddLevelUps(item);
                Add(ProductsOf(item));
            }
        }
    }

    /// <summary>What a goal has brought besides waits at once.</summary>
    private void AddLevelUps(ClaimableItemResponse item)
    {
        // The type is accepted either as text that converts to the enum value or as the bare C#
        // name. An item without data matches neither and ends here.
        if (
            item.Data?.ClaimType.StringEnumOrDefault<ClaimType>() != ClaimType.AchievementComplete
            && item.Data?.ClaimType != nameof(ClaimType.AchievementComplete)
        )
            return;
        // TryAdd leaves an item alone that is already waiting under the same id, so nothing the
        // inventory told is overwritten.
        foreach (var (id, next) in (item.LevelUps ?? []).SelectMany(static levels => levels))
            if (StringUtil.TryParseInvariant(id, out long number) && next.Data is { } data)
                Model.ClaimableItemMap.TryAdd(
                    number,
                    new ClaimableItemModel(
                        number,
                        new() { ClaimType = data.ClaimType, PackageIdentifier = data.PackageIdentifier }
                    )
                );
    }

    private void Add(IEnumerable<(string Product, int Count)> lines)
    {
        // A product on two lines is booked twice but named once in the event.
        var changed = new HashSet<string>();
        foreach (var (product, count) in lines)
        {
            // The kind of product decides where it goes. Coins stop at the cap: 480 and 50 more
            // under a cap of 500 make 500.
            AddProduct(product, count);
            changed.Add(product);
        }
        // Sent after the last line, so that listeners see the whole sum and not a part of it.
        if (changed.Count > 0)
            GameEventBus.Instance.Dispatch(new InventoryBalanceUpdatedEvent(changed));
        Save();
    }

    private async Task GiveFirstGifts(int player)
    {
        // Set before the first wait, so that an inventory arriving while the gifts are under way
        // doesn't start a second round in HandleInventory.
        _awaitsFirstGifts = true;
        await Task.WhenAll(
            InitialGrants.Where(gift => !HasProduct(gift.Product)).Select(gift => GrantInitially(gift.Package))
        );
        // Another player may have come during the wait. The flags are then his, and this round
        // must not touch them.
        if (player != _player)
            return;
        _awaitsFirstGifts = false;
        // Ends the wait of AwaitFirstInventory, so the first gifts are asked for before the player
        // can use or buy something.
        HasFetchedInventorySinceColdLaunch.Value = true;
    }

    private async Task GrantInitially(string package)
    {
        // The sum is null when the answer has no products, and null > 0 is false, so nothing is
        // counted then. Two lines with 2 and 1 boosts are counted as 3.
        var boosts = (await GrantPackage(package, wish: new(package), isQuiet: true))
            .ResponseValue?.PackageProducts?.Where(static line =>
                line.ProductIdentifier == StoreTileBoostPowerupProductId
            )
            .Sum(static line => line.Quantity);
        if (boosts > 0)
            EconomyTaxonomy.TrackTileBoostPowerupGranted(boosts.Value);
    }
}
