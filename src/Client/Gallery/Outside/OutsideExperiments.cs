/*
 * A table that ties doors to the variables of experiments. OutsideRequests goes through it
 * whenever an experiment is shown, and writes the values of those rows whose experiment matches
 * and whose door is open. Subscription, AdPartner and NewsByMail have no rows, because their
 * effect is made elsewhere.
 */
namespace Lexaloo.Client.Gallery;

/// <summary>The switches that an open door turns on. Where players are, none of them exists.</summary>
internal static class OutsideExperiments
{
    private const string Box = "lxo3_mystery_box_gold_referral_sender";
    /// <summary>
    /// JSON within a string: five numbered steps that all give the same box. With two dollar signs,
    /// single braces stay as text and only double ones insert Box.
    /// </summary>
    private const string Steps =
        $$"""{"1": "{{Box}}", "2": "{{Box}}", "3": "{{Box}}", "4": "{{Box}}", "5": "{{Box}}"}""";

    /// <summary>
    /// One row sets one variable, and values are text even for numbers and switches. With WebStore
    /// open, a question for lxo3_qstore gets four variables. Rows are applied from top to bottom,
    /// so a later one for the same experiment and variable would win. FirstEdition's row turns
    /// something off rather than on.
    /// </summary>
    public static IReadOnlyList<(Door Door, string Experiment, string Variable, string Value)> All { get; } =
    [
        (Door.Links, "lxo3_invite_friend_dialog", "enabled", "true"),
        (Door.Links, "lxo3_invite_code_feature_carousel", "enabled", "true"),
        (Door.Links, "lxo3_gameboard", "eog_share", "true"),
        (Door.Links, "lxo3_referral_sender_v3", "master_on", "true"),
        (Door.Links, "lxo3_referral_recipient_v3", "master_on", "true"),
        (Door.Links, "lxo3_referral_recipient_v3", "moves_threshold_redemption", "1"),
        (Door.Links, "lxo3_tiered_referrals", "enabled", "true"),
        (Door.Links, "lxo3_tiered_referrals", "tier_goal_reward", Steps),
        (Door.Links, "lxo3_tiered_referrals", "lapsed_threshold_in_day", "14"),
        (Door.SocialNetwork, "lxo3_incent_fb_connect", "enabled", "true"),
        (Door.OfferWall, "lxo3_tapjoy_offerwall", "enabled", "true"),
        (Door.OfferWall, "lxo3_tapjoy_offerwall", "main_store_enabled", "true"),
        (Door.OfferWall, "lxo3_tapjoy_offerwall", "mini_store_enabled", "true"),
        (Door.OfferWall, "lxo3_tapjoy_offerwall", "dlb_post_w2e_enabled", "true"),
        (Door.OfferWall, "lxo3_tapjoy_offerwall", "main_store_position", "best_offers"),
        (Door.WebStore, "lxo3_qstore", "enabled", "true"),
        (Door.WebStore, "lxo3_qstore", "store_enabled", "true"),
        (Door.WebStore, "lxo3_qstore", "ministore_enabled", "true"),
        (Door.WebStore, "lxo3_qstore", "store_comm_content", "DEFAULT"),
        (Door.FirstEdition, "lxo3_personal_goal_list", "enabled", "false"),
        (Door.DataSale, "ccpa_all_games", "enabled", "true"),
        (Door.TrackingConsent, "lxo3_app_tracking_consent", "enabled", "true"),
        (Door.TrackingConsent, "lxo3_app_tracking_consent", "show_preprompt", "true"),
        (Door.TrackingConsent, "lxo3_app_tracking_consent", "show_postprompt", "true"),
    ];
}
