using Brisko.Core.QLogger;

namespace Lexaloo.App;

internal static class UserDataRequestFields
{
    private const string All =
        "accepted_eula,appsflyer_data,autostart_friend_opt_out,badges,blocked_by_users,"
        + "chat_push_notifications_enabled,current_eula_id,custom_tiles_inventory_ftue_completed,daily_calendar,"
        + "daily_goals_milestone1_seen,enabled_locales,energies,energy,energy_last_update,energy_regen_time,"
        + "granted_drav_w2e_impressions,last_tapjoy_grant_time,last_tapjoy_coin_grant,last_qstore_grant_time,"
        + "leaderboard_show_user,level,level_up_dates,playing_now_opt_out,dedid_adozav_lifetime_desperate_buy_used,"
        + "dedid_adozav_seen_ftue,recent_opponents,redeemed_referrals,referral_tier,seen_guild_leaderboards,"
        + "should_show_coin_cap,subscription,suspicious,word_rivals_ftue,xp,xp_for_current_level,xp_to_next_level,"
        + "favorite_friends_vrids,word_of_the_day_push_notifications_enabled,"
        + "solo_challenge_push_notifications_enabled,your_turn_only_push_notifications_enabled";

    public static string Of(UserDataFieldSet fieldSet)
    {
        switch (fieldSet)
        {
            case UserDataFieldSet.All:
                return All;
            case UserDataFieldSet.DailyCalendarV1:
                return "daily_calendar";
            case UserDataFieldSet.Eula:
                return "accepted_eula,current_eula_id";
            case UserDataFieldSet.FavoriteFriends:
                return "favorite_friends_vrids";
            case UserDataFieldSet.Referral:
                return "referral_tier,redeemed_referrals";
            case UserDataFieldSet.Subscription:
                return "subscription";
            case UserDataFieldSet.Tapjoy:
                return "last_tapjoy_grant_time,last_tapjoy_coin_grant";
            case UserDataFieldSet.QStore:
                return "last_qstore_grant_time";
            default:
                Log<UserDataService>.Warn("Missing field set for {0}, falling back to all fields", fieldSet);
                return All;
        }
    }
}
