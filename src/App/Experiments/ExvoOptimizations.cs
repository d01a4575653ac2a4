/*
 * Registers each experiment as a static field and files it in one of three lists, by the moment
 * its variant is to be asked for. The helper in a field's declaration picks the list: AtLogin
 * fills Cold, AtEachReturn fills Warm and BeforeLogin fills Early, all through AddTo. The field
 * initializers do this work, so the lists are full once the type is initialized, and nothing in
 * the class changes them later. Other code can take a field for a single experiment, a property
 * for a whole list, or Knows to test a name.
 */
namespace Lexaloo.App;

/// <summary>The experiments that the game knows, by when their variants are asked for.</summary>
public static class ExvoOptimizations
{
    /// <summary>
    /// The three lists have to stay above the experiments. Static initializers run from top to
    /// bottom, and each experiment adds itself to its list while it is being made; a list declared
    /// further down would still be null then, and the type would fail to initialize.
    /// </summary>
    private static readonly List<ExvoOptimization> Cold = [];
    /// <summary>
    /// Holds no copy of what is in Cold. Whoever wants the variants of both groups has to read both
    /// lists.
    /// </summary>
    private static readonly List<ExvoOptimization> Warm = [];
    /// <summary>
    /// Kept apart because these names are wanted while there is no login yet.
    /// </summary>
    private static readonly List<ExvoOptimization> Early = [];

    /// <summary>The kit asks for these itself.</summary>
    private static readonly string[] OfTheKit = ["all_games_mmp_config", "all_games_plenk_ua_config"];

    /// <summary>
    /// Declaration order is list order: HeatMap becomes the first entry of Cold, MOTD the second.
    /// Moving a line moves its entry in ColdLaunch as well.
    /// </summary>
    public static readonly ExvoOptimization HeatMap = AtLogin("lxo2_heat_map");
    public static readonly ExvoOptimization MOTD = AtLogin("lxo2_motd");
    public static readonly ExvoOptimization PerformanceTracking = AtLogin("lxo2_performance_tracking");
    public static readonly ExvoOptimization WOTDLocalNotif = AtLogin("lxo2_wotd_local_notif");
    public static readonly ExvoOptimization DRAVRwd = AtLogin("lxo2_drav_rwd");
    public static readonly ExvoOptimization Achievements = AtLogin("lxo3_achievements");
    public static readonly ExvoOptimization ATUX = AtLogin("lxo3_atux");
    public static readonly ExvoOptimization AutostartGames = AtLogin("lxo3_autostart_games");
    public static readonly ExvoOptimization BonusTags = AtLogin("lxo3_bonus_tags");
    public static readonly ExvoOptimization BoostPurchaseFlowChanges = AtLogin("lxo3_boost_purchase_flow_changes");
    public static readonly ExvoOptimization BreadcrumbConfig = AtLogin("lxo3_breadcrumb_config");
    public static readonly ExvoOptimization Collections = AtLogin("lxo3_collections");
    public static readonly ExvoOptimization CreateGameImprovements = AtLogin("lxo3_create_game_improvements");
    public static readonly ExvoOptimization CustomTiles = AtLogin("lxo3_custom_tiles");
    public static readonly ExvoOptimization DailyChallenge = AtLogin("lxo3_daily_challenge");
    public static readonly ExvoOptimization DailyGoalStreaks = AtLogin("lxo3_daily_goal_streaks");
    public static readonly ExvoOptimization EventsSurfacingTests = AtLogin("lxo3_events_surfacing_tests");
    public static readonly ExvoOptimization EmailOptIn = AtLogin("lxo3_email_opt_in");
    public static readonly ExvoOptimization FBDataReauthorization = AtLogin("lxo3_fb_data_reauthorization");
    public static readonly ExvoOptimization FeatureCarousel = AtLogin("lxo3_feature_carousel");
    public static readonly ExvoOptimization GameboardStickers = AtLogin("lxo3_gameboard_stickers");
    /// <summary>
    /// The string is what counts, not the field's name. They often differ in more than case: here
    /// the name has "gamelist" as one word, while the next field has "gameslist". Copy the string
    /// exactly when looking for an experiment elsewhere.
    /// </summary>
    public static readonly ExvoOptimization GameListOrdering = AtLogin("lxo3_gamelist_ordering");
    public static readonly ExvoOptimization GameslistPickMyMatch = AtLogin("lxo3_gameslist_pick_my_match");
    /// <summary>
    /// The name shortens the board to "gb", as NextGameUIGameboard does further down, while
    /// GameboardStickers and GameboardBannerAds spell it out. It can't be worked out from the
    /// field.
    /// </summary>
    public static readonly ExvoOptimization GameboardStoreConfig = AtLogin("lxo3_gb_store_config");
    public static readonly ExvoOptimization Guilds = AtLogin("lxo3_guilds");
    public static readonly ExvoOptimization Haptics = AtLogin("lxo3_haptics");
    public static readonly ExvoOptimization Inbox = AtLogin("lxo3_inbox");
    /// <summary>
    /// The five prerequisites are experiments of their own, each with its own entry in Cold.
    /// Nothing here ties them to Inbox or to each other; code that needs them together has to check
    /// each one.
    /// </summary>
    public static readonly ExvoOptimization InboxPrereq1 = AtLogin("lxo3_inbox_prereq_1");
    public static readonly ExvoOptimization InboxPrereq2 = AtLogin("lxo3_inbox_prereq_2");
    public static readonly ExvoOptimization InboxPrereq3 = AtLogin("lxo3_inbox_prereq_3");
    public static readonly ExvoOptimization InboxPrereq4 = AtLogin("lxo3_inbox_prereq_4");
    public static readonly ExvoOptimization InboxPrereq5 = AtLogin("lxo3_inbox_prereq_5");
    public static readonly ExvoOptimization IncentFBConnect = AtLogin("lxo3_incent_fb_connect");
    public static readonly ExvoOptimization IncentPnPostAuth = AtLogin("lxo3_incent_pn_post_auth");
    public static readonly ExvoOptimization Inventory = AtLogin("lxo3_inventory");
    public static readonly ExvoOptimization InviteCodeFeatureCarousel = AtLogin("lxo3_invite_code_feature_carousel");
    public static readonly ExvoOptimization InviteFriendDialog = AtLogin("lxo3_invite_friend_dialog");
    public static readonly ExvoOptimization QLoggerSampling = AtLogin("lxo3_qlogger_sampling");
    public static readonly ExvoOptimization NewUserAdsFreePackage = AtLogin("lxo3_new_user_ads_free_pkg");
    public static readonly ExvoOptimization NudgeTimer = AtLogin("lxo3_nudge_timer");
    public static readonly ExvoOptimization NuxStartGameDialog = AtLogin("lxo3_nux_start_game_dialog");
    public static readonly ExvoOptimization OpenPracticePartners = AtLogin("lxo3_open_practice_partners");
    public static readonly ExvoOptimization PerformanceImprovements = AtLogin("lxo3_performance_improvements");
    public static readonly ExvoOptimization PlayerFacingMatchmakingUI = AtLogin("lxo3_playerfacing_mm_ui");
    public static readonly ExvoOptimization Popups = AtLogin("lxo3_popups");
    public static readonly ExvoOptimization PowerUpsStoreUpdates = AtLogin("lxo3_power_ups_store_updates");
    /// <summary>
    /// Related experiments may lie in different lists. This one and PracticePartnersDiscover are in
    /// Cold, but CelebrityPracticePartners is in Warm, so a round that takes one list gets just
    /// part of the family.
    /// </summary>
    public static readonly ExvoOptimization PracticePartners = AtLogin("lxo3_practice_partners");
    public static readonly ExvoOptimization PracticePartnersDiscover = AtLogin("lxo3_practice_partners_discover");
    public static readonly ExvoOptimization QuickPlayEvents = AtLogin("lxo3_quick_play_events");
    public static readonly ExvoOptimization RedBadges = AtLogin("lxo3_red_badges");
    public static readonly ExvoOptimization ReferralRecipientV3 = AtLogin("lxo3_referral_recipient_v3");
    public static readonly ExvoOptimization ReferralSenderV3 = AtLogin("lxo3_referral_sender_v3");
    public static readonly ExvoOptimization ReturnUserExperience = AtLogin("lxo3_return_user_experience");
    public static readonly ExvoOptimization RewardedLeaderboard = AtLogin("lxo3_rewarded_leaderboard");
    public static readonly ExvoOptimization RN5ThTab = AtLogin("lxo3_rn_5th_tab");
    public static readonly ExvoOptimization RNRateMe = AtLogin("lxo3_rn_rate_me");
    /// <summary>
    /// Names are compared whole, so the shared beginning means nothing: "lxo3_season_pass" doesn't
    /// stand for "lxo3_season_pass_plus", and each needs its own field to be known.
    /// </summary>
    public static readonly ExvoOptimization SeasonPass = AtLogin("lxo3_season_pass");
    public static readonly ExvoOptimization SeasonPassPlus = AtLogin("lxo3_season_pass_plus");
    public static readonly ExvoOptimization SeasonPassMainRewards = AtLogin("lxo3_season_pass_main_rewards");
    public static readonly ExvoOptimization SeasonPassNotifications = AtLogin("lxo3_season_pass_notifications");
    public static readonly ExvoOptimization SKUMigration = AtLogin("lxo3_sku_migration");
    public static readonly ExvoOptimization SochalTokens = AtLogin("lxo3_sochal_tokens");
    public static readonly ExvoOptimization StickersInChat = AtLogin("lxo3_stickers_in_chat");
    public static readonly ExvoOptimization StoreSubtabOrdering = AtLogin("lxo3_store_subtab_ordering");
    public static readonly ExvoOptimization StoreTabUpdates = AtLogin("lxo3_store_tab_updates");
    public static readonly ExvoOptimization Streaks = AtLogin("lxo3_streaks");
    public static readonly ExvoOptimization SwapPlusSupercharge = AtLogin("lxo3_swap_plus_supercharge");
    public static readonly ExvoOptimization TaxonomySampling = AtLogin("lxo3_taxonomy_sampling");
    public static readonly ExvoOptimization Theme = AtLogin("lxo3_theme");
    public static readonly ExvoOptimization TieredReferrals = AtLogin("lxo3_tiered_referrals");
    public static readonly ExvoOptimization TileBoostPowerup = AtLogin("lxo3_tile_boost_powerup");
    public static readonly ExvoOptimization WatchToEarn = AtLogin("lxo3_watch_to_earn");
    public static readonly ExvoOptimization WordFinderTuning = AtLogin("lxo3_word_finder_tuning");
    public static readonly ExvoOptimization WordStrengthMeterV2 = AtLogin("lxo3_wordstrength2");
    public static readonly ExvoOptimization IrvoPostAuth = AtLogin("lxo3_irvo_post_auth_engine");
    /// <summary>
    /// The names aren't sorted or grouped by prefix; lxo2 entries turn up among the lxo3 ones.
    /// Don't read a meaning into the position beyond the order of the list.
    /// </summary>
    public static readonly ExvoOptimization GameboardDebug = AtLogin("lxo2_gameboard_debug");
    public static readonly ExvoOptimization ShowAdBeforeEog = AtLogin("lxo2_show_ad_before_eog");
    public static readonly ExvoOptimization DRAVBanner = AtLogin("lxo2_drav_banner");
    public static readonly ExvoOptimization DRAVInterstitial = AtLogin("lxo2_drav_interstitial");
    public static readonly ExvoOptimization CelebratoryMoments = AtLogin("lxo3_celebratory_moments");
    public static readonly ExvoOptimization GameboardBannerAds = AtLogin("lxo3_gameboard_banner_ads");
    public static readonly ExvoOptimization NextGameUIGameboard = AtLogin("lxo3_next_game_ui_gb");
    public static readonly ExvoOptimization SeasonPassConvenientClaim = AtLogin("lxo3_season_pass_convenient_claim");
    public static readonly ExvoOptimization PlayerSafety = AtLogin("lxo3_player_safety");
    public static readonly ExvoOptimization AfterAdOffers = AtLogin("lxo3_after_ad_offers");
    public static readonly ExvoOptimization AgeGateTest = AtLogin("lxo3_age_gate_test");
    public static readonly ExvoOptimization TapjoyOfferwall = AtLogin("lxo3_tapjoy_offerwall");
    /// <summary>
    /// Not every name has an lxo prefix. This one, RegionalAgeGate and CmpAdConsent go without, so
    /// a filter on the prefix would lose them.
    /// </summary>
    public static readonly ExvoOptimization CCPAAllGames = AtLogin("ccpa_all_games");
    public static readonly ExvoOptimization RegionalAgeGate = AtLogin("regional_age_gate");
    public static readonly ExvoOptimization DailyLoginBonusV2 = AtLogin("lxo3_daily_login_v2");
    public static readonly ExvoOptimization Prestitial = AtLogin("lxo2_prestitial");
    public static readonly ExvoOptimization AutoStartFriend = AtLogin("lxo3_autostart_friend");
    public static readonly ExvoOptimization FavorableHand = AtLogin("lxo3_favorable_hand");
    public static readonly ExvoOptimization ContextualPowerupsTooltip = AtLogin("lxo3_contextual_powerups_tooltip");
    /// <summary>
    /// Filed in Cold, while SoloSeriesAds, SoloSeriesBehavior and SoloSeriesLadders are in Warm.
    /// </summary>
    public static readonly ExvoOptimization SoloSeriesTilebag = AtLogin("lxo3_sc_tile_bag");
    public static readonly ExvoOptimization SoloSeriesWordList = AtLogin("lxo3_sc_word_list");
    public static readonly ExvoOptimization FavoriteFriends = AtLogin("lxo3_favoriting_friends");
    public static readonly ExvoOptimization ProtobufEncodedEndpoints = AtLogin("lxo3_protobuf_endpoints");
    public static readonly ExvoOptimization CreateGameDialog = AtLogin("lxo3_create_game_dialog");
    public static readonly ExvoOptimization DeluxeTiles = AtLogin("lxo3_deluxe_tiles");
    public static readonly ExvoOptimization DRAVDynamicAdPlacement = AtLogin("lxo3_drav_dap");
    public static readonly ExvoOptimization DictionaryGrpc = AtLogin("lxo3_dictionary_grpc");
    public static readonly ExvoOptimization Crosswords = AtLogin("lxo3_crosswords");
    public static readonly ExvoOptimization WordSearchPuzzle = AtLogin("lxo3_word_search_puzzle");
    public static readonly ExvoOptimization OneWord = AtLogin("lxo3_one_word");
    public static readonly ExvoOptimization CmpAdConsent = AtLogin("cmp_ad_consent");
    public static readonly ExvoOptimization IraHomeScreen = AtLogin("lxo3_ira_homescreen");
    /// <summary>
    /// A separate experiment beside GameListOrdering, not a replacement in the list: both names are
    /// in Cold and both are known. Mind the different capital in the two field names.
    /// </summary>
    public static readonly ExvoOptimization GamelistOrderingV2 = AtLogin("lxo3_gamelist_ordering_v2");
    public static readonly ExvoOptimization EventCarousel = AtLogin("lxo3_event_carousel");
    public static readonly ExvoOptimization TurnCollapse = AtLogin("lxo3_turn_collapse");
    public static readonly ExvoOptimization FeatureProgression = AtLogin("lxo3_feature_progression");
    public static readonly ExvoOptimization Gameboard = AtLogin("lxo3_gameboard");
    public static readonly ExvoOptimization DedidAdozav = AtLogin("lxo3_dedid_adozav");
    public static readonly ExvoOptimization DoziRodo = AtLogin("lxo3_dozi_rodo");
    public static readonly ExvoOptimization RevampedInviteCode = AtLogin("lxo3_revamped_invite_code");

    /// <summary>
    /// From here on the fields go into Warm. The helper decides that, not the place in the text, so
    /// a field moved up here keeps its list until its helper is changed too.
    /// </summary>
    public static readonly ExvoOptimization EconomySources = AtEachReturn("lxo2_economy_sources");
    public static readonly ExvoOptimization CelebrityPracticePartners = AtEachReturn(
        "lxo3_celebrity_practice_partners"
    );
    public static readonly ExvoOptimization CommsCenter = AtEachReturn("lxo3_comms_center");
    public static readonly ExvoOptimization ForceUpdate = AtEachReturn("lxo3_force_update");
    public static readonly ExvoOptimization GuildsLeaderboard = AtEachReturn("lxo3_guilds_leaderboard");
    /// <summary>
    /// The name has "guild" in the singular, unlike its two neighbours. A corrected spelling would
    /// be another experiment, and Knows would no longer accept the present one.
    /// </summary>
    public static readonly ExvoOptimization GuildsTrophyBoost = AtEachReturn("lxo3_guild_trophy_boost");
    public static readonly ExvoOptimization GuildsDailyPuzzle = AtEachReturn("lxo3_guilds_daily_puzzles");
    public static readonly ExvoOptimization InAppDialogs = AtEachReturn("lxo3_inapp_dialogs");
    public static readonly ExvoOptimization Offers = AtEachReturn("lxo3_offers");
    public static readonly ExvoOptimization QualityOfService = AtEachReturn("lxo3_quality_of_service");
    public static readonly ExvoOptimization SoloSeriesAds = AtEachReturn("lxo3_solo_series_ads");
    public static readonly ExvoOptimization SoloSeriesBehavior = AtEachReturn("lxo3_solo_series_behavior");
    public static readonly ExvoOptimization SoloSeriesLadders = AtEachReturn("lxo3_solo_series_ladders");
    public static readonly ExvoOptimization MultipleSoloChallenge = AtEachReturn("lxo3_multiple_solo_challenge");
    /// <summary>
    /// The name carries an ending that the field leaves out, and shortens the solo challenge to
    /// "sochal", as SochalTokens does. MultipleSoloChallenge spells it out.
    /// </summary>
    public static readonly ExvoOptimization SoloChallengeImprovements = AtEachReturn("lxo3_sochal_improvements_ms2");
    public static readonly ExvoOptimization StoreBundles = AtEachReturn("lxo3_store_bundles");
    public static readonly ExvoOptimization Subscriptions = AtEachReturn("lxo3_subscriptions");
    public static readonly ExvoOptimization Tvt = AtEachReturn("lxo3_tvt");
    public static readonly ExvoOptimization WordWheel = AtEachReturn("lxo3_word_wheel");
    public static readonly ExvoOptimization PersonalGoalList = AtEachReturn("lxo3_personal_goal_list");
    public static readonly ExvoOptimization RewardsPassNuxFtue = AtEachReturn("lxo3_rewards_pass_nux_ftue");
    /// <summary>
    /// Here the name says "reward", but in RewardsPassNuxFtue it says "rewards".
    /// </summary>
    public static readonly ExvoOptimization RewardsPassSurfacing = AtEachReturn("lxo3_reward_pass_surfacing");
    public static readonly ExvoOptimization QStore = AtEachReturn("lxo3_qstore");
    public static readonly ExvoOptimization VadevIdeve = AtEachReturn("lxo3_vadev_ideve");
    public static readonly ExvoOptimization EnableBannerAdsForCoins = AtEachReturn("lxo3_enable_banner_ads_for_coins");
    public static readonly ExvoOptimization AdsThrottling = AtEachReturn("lxo3_ads_throttling");
    public static readonly ExvoOptimization YourMonthInWords = AtEachReturn("lxo3_your_month_in_words");

    /// <summary>
    /// Early holds just this and the next field. An experiment belongs here if its variant is
    /// needed before login; in another list it would be missing from PreAuth.
    /// </summary>
    public static readonly ExvoOptimization GuestAuth = BeforeLogin("lxo3_guest_auth");
    public static readonly ExvoOptimization AppTrackingConsent = BeforeLogin("lxo3_app_tracking_consent");

    /// <summary>Asked for once somebody is logged in.</summary>
    public static IReadOnlyList<ExvoOptimization> ColdLaunch => Cold;

    /// <summary>Asked for then and whenever the player comes back.</summary>
    public static IReadOnlyList<ExvoOptimization> WarmLaunch => Warm;

    /// <summary>Asked for before anybody is logged in.</summary>
    public static IReadOnlyList<ExvoOptimization> PreAuth => Early;

    /// <summary>
    /// Tells whether a name is one of the kit's or stands in any of the three lists. The comparison
    /// is exact, case included: "lxo3_guilds" is known, "LXO3_GUILDS" and "guilds" are not. The
    /// kit's own names are known although no list has them, so a known name needn't have a field.
    /// The lists are walked one after the other until a match, which costs most for an unknown
    /// name.
    /// </summary>
    public static bool Knows(string name) =>
        OfTheKit.Contains(name) || Cold.Concat(Warm).Concat(Early).Any(one => one.Name == name);

    /// <summary>
    /// The three helpers differ only in the list they pass on. Changing a field's helper therefore
    /// changes when it is asked for, but neither its name nor what Knows answers.
    /// </summary>
    private static ExvoOptimization AtLogin(string name) => AddTo(Cold, name);

    /// <summary>
    /// Adds to Warm alone; ColdLaunch doesn't show these experiments.
    /// </summary>
    private static ExvoOptimization AtEachReturn(string name) => AddTo(Warm, name);

    /// <summary>
    /// Adds to Early alone, so neither ColdLaunch nor WarmLaunch repeats them.
    /// </summary>
    private static ExvoOptimization BeforeLogin(string name) => AddTo(Early, name);

    /// <summary>
    /// Creates the experiment, files it and returns it, so that a single declaration gives both the
    /// field and the entry. No field can be forgotten in its list as long as it is made through a
    /// helper.
    /// </summary>
    private static ExvoOptimization AddTo(List<ExvoOptimization> list, string name)
    {
        var experiment = new ExvoOptimization(name);
        // Duplicates aren't looked for: a name declared twice would give two entries, and be
        // listed twice for whoever reads the property.
        list.Add(experiment);
        // The field and the list share this one object.
        return experiment;
    }
}
