namespace Lexaloo.App;

/// <summary>What the back end tells of a player when it is asked for several.</summary>
internal static class UserFields
{
    private const string Common =
        "id,brisko_account_id,name,login,first_name,last_name,image,location,gender,phone,school,privacy,age,"
        + "consent_for_ads,created_at,reactivated_times,fast_mode_enabled,user_locales,user_enabled_locales,"
        + "qconversations_state,badge_count,latest_badges,profile_frame_id,level,fb_uid_string,";

    public const string ForIds = Common + "highest_word_game_version,last_active_at_times,fb_id";

    public const string ForSocialNetwork =
        Common
        + "app_scoped_facebook_info,facebook_name,vrid,has_facebook_permissions,last_active_at_times,"
        + "active_game_counts,qconversations_states";
}
