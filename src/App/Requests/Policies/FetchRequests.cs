/*
 * Decides from the method and the request id whether a request counts as a fetch. A GET counts by
 * default and other methods only when their id is on the first list, but the second list overrules
 * both. The ids are compared exactly, including case.
 */
using System.Collections.Frozen;
using Brisko.Core.Net;

namespace Lexaloo.App;

/// <summary>Which requests are fetches: these are skipped while their data is fresh, and never made twice at a time.</summary>
public static class FetchRequests
{
    /// <summary>
    /// Matters only for requests that are not GET, since a GET passes the first test without it.
    /// </summary>
    private static readonly FrozenSet<string> FetchRequestIdAllowList =
    [
        "post_random_word_frequencies",
        "post_guild_batch_fetch",
        "post_assignments",
        "post_users_presence",
        "post_users_discover_candidates",
    ];

    /// <summary>
    /// Has the last word: an id that is on both lists, such as post_assignments, is not a fetch.
    /// </summary>
    private static readonly FrozenSet<string> UnsupportedFetchRequestIds =
    [
        "get_achievements",
        "get_achievements_levels",
        "get_users_achievements",
        "get_badges",
        "get_pellow_stats",
        "get_pellow_stats_head_to_head",
        "get_collection_ids",
        "get_users_collections",
        "get_jumps_config",
        "get_custom_tiles",
        "get_custom_tiles_user",
        "get_abuse_reports_categories",
        "get_daily_challenges_game",
        "get_daily_login_calendar_rewards",
        "get_dictionary",
        "post_random_word_frequencies",
        "get_coin_transactions_balance",
        "get_inventory_items",
        "get_packages_purchased",
        "get_packages_active_identifiers",
        "get_transaction_history",
        "get_users_qstore_token",
        "get_qstore_transaction_history",
        "get_users_current_energy",
        "get_games",
        "get_games_show_multiple",
        "get_guilds_daily_puzzle_users_current_game",
        "get_guild_full",
        "post_guild_batch_fetch",
        "post_assignments",
        "get_leaderboard",
        "get_blocked_list",
        "get_games_show_multiple_coop",
        "get_parties_active",
        "get_parties_by_id",
        "get_account_game_accounts",
        "get_users_token",
        "get_users_user_rivalries",
        "get_users_by_username",
        "get_users_matching_fbids",
        "get_users_matching_hqxids",
        "get_users_matching_brisko_account_ids",
        "get_page",
        "post_users_discover_candidates",
    ];

    /// <summary>
    /// A GET of get_user_data is on neither list and gives true; a GET of get_games gives false
    /// because of the second list. Of the ids on the first list only post_users_presence is missing
    /// from the second, so it alone makes a POST a fetch.
    /// </summary>
    public static bool IsFetch(WebMethod method, string requestId) =>
        (method == WebMethod.Get || FetchRequestIdAllowList.Contains(requestId))
        && !UnsupportedFetchRequestIds.Contains(requestId);
}
