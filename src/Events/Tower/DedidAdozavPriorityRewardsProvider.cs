/*
 * Sorts prizes by their place in a fixed list, looked up by id. OrderBy is stable, so prizes with
 * the same place keep the order they came in.
 */
namespace Lexaloo.Events;

/// <summary>The order in which prizes stand beside each other.</summary>
internal static class DedidAdozavPriorityRewardsProvider
{
    /// <summary>
    /// The index is the rank, so moving an entry changes the order on screen.
    /// </summary>
    private static readonly string[] RewardsPriorityOrder =
    [
        EconomyManager.StoreCoinProductId,
        EconomyManager.MysteryBoxCoinProductId,
        "tile_swap_plus_timed_powerup",
        "mystery_box_heat_map_timed_powerup",
        "word_finder_timed_powerup",
        "hindsight_timed_powerup",
        EconomyManager.StoreTempNoAdsProductId,
        "tile_swap_plus",
        "heat_map_product",
        "tile_boost_powerup",
        "lxo_solo_series_energy",
        "word_finder_product",
        "lxo3_foresight_powerup",
        "hindsight_product",
        EconomyManager.GuildsCoin,
        "lxo3_club_trophies",
        "collection_token",
        "tileset_",
    ];

    /// <summary>Prizes that nobody knows stand at the end.</summary>
    public static IReadOnlyList<DedidAdozavRewardWithQuantity> GetPriorityOrderAccumulatedRewardsWithQuantities(
        IEnumerable<DedidAdozavRewardWithQuantity> rewards
    ) => [.. rewards.OrderBy(static reward => PlaceOf(reward.Id))];

    /// <summary>The last two stand for all that begin so.</summary>
    private static int PlaceOf(string id)
    {
        var exact = Array.IndexOf(RewardsPriorityOrder, id);
        // Without an exact match, the first entry that the id begins with counts:
        // "tile_swap_plus_x" gets place 7.
        var place = exact >= 0 ? exact : Array.FindIndex(RewardsPriorityOrder, id.StartsWith);
        // FindIndex gives -1 for no match, which would sort first; the length, 18, sorts after the
        // whole list.
        return place < 0 ? RewardsPriorityOrder.Length : place;
    }
}
