/*
 * Carries the back end's tuning values, which Json.NET fills in by matching each key of the
 * document to a property, through its name or the name in JsonProperty. A key that isn't sent
 * leaves its property as construction left it, so the property's type decides what absence looks
 * like: null for texts, collections and nullable numbers, 0 or false for plain ones. Nothing here
 * parses a text, checks a range or converts a unit; that is left to whoever reads the value.
 * GetManifestCollection is the one step beyond plain storage: it gathers the three manifest hashes
 * into an object that can look them up by content type.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Wire;

/// <summary>
/// What the back end tunes in the features, under the keys of its document. What it leaves out has its default value, and
/// several numbers come as texts.
/// </summary>
public sealed class ConfigResponse
{
    public string? FacebookPermissions { get; set; }
    /// <summary>
    /// The four migration flags are negative, so false, which is also what a missing key gives,
    /// means that the migration isn't disabled. Only an explicit true turns one off.
    /// </summary>
    public bool IsCookieMigrationDisabled { get; set; }
    public bool IsLegacyMigrationDisabled { get; set; }
    public bool IsRNStorageMigrationDisabled { get; set; }
    public bool IsNativeStorageMigrationDisabled { get; set; }
    /// <summary>
    /// A count held as text: null if it wasn't sent, and to be parsed by the reader, who must
    /// expect a text that is no number. The int counts after it can't show absence, as a missing
    /// key and a sent 0 both read as 0.
    /// </summary>
    public string? MaxActiveGamesForCreate { get; set; }
    public int MaxRetryOOS { get; set; }
    public int MaxFailedNewStackMoveResendTries { get; set; }
    public string? ChallengeChallengesToShow { get; set; }
    public long ChallengeFreshnessInterval { get; set; }
    /// <summary>
    /// Null says that no interval was sent and leaves the fallback to the reader, while 0 is a
    /// value that was really sent. ChallengeFreshnessInterval above isn't nullable and can't tell
    /// the two apart.
    /// </summary>
    public long? FuturePersonalChallengesFreshnessIntervalInSeconds { get; set; }
    public long? DsaCategoriesFetchFreshnessIntervalInSec { get; set; }
    public long? DailyChallengeFetchFreshnessInterval { get; set; }
    public long? CustomTilesFetchFreshnessInterval { get; set; }
    public long? RemoteStorageFreshnessIntervalInSec { get; set; }
    public long? ClassicGameDurationSeconds { get; set; }
    public int? ProfileFrameLimitTimeLeftToEarn { get; set; }
    public string? SocialSharingHashtags { get; set; }
    public string? TangoInviteHourThrottleLimit { get; set; }
    public string? ConfigStreakRefreshCooldownSeconds { get; set; }
    public bool UseLegacyPackagesEndpoint { get; set; }
    public int BaseGameModeVersion { get; set; }
    public int TileSwapPlusVersion { get; set; }
    /// <summary>
    /// As an int, milliseconds reach 2147483647, which is about 24.8 days. A missing key gives 0,
    /// so a reader should decide what 0 means before handing it to a timer.
    /// </summary>
    public int IrvoPreAuthExperimentTimeoutMilliseconds { get; set; }
    public bool RNIapNoDialogPatchEnabled { get; set; }
    /// <summary>
    /// Keeps the order of the JSON array, duplicates included. A missing key gives null and an
    /// empty array gives an empty list, so check for null before looping.
    /// </summary>
    public List<string>? StickerSetsOrdering { get; set; }
    public string? UrlSchemesToTrack { get; set; }
    public string? BackgroundFetch { get; set; }
    public List<int>? NewAchievementIds { get; set; }
    public List<HqxId>? OpenPracticePartnerBotIds { get; set; }
    /// <summary>
    /// A separate key from OpenPracticePartnerBotIds. Nothing here merges the two lists or checks
    /// whether an id stands in both.
    /// </summary>
    public List<HqxId>? PracticePartnerBotIds { get; set; }
    public List<HqxId>? CelebribotIds { get; set; }
    /// <summary>
    /// The name states no unit, unlike the wait time after it, so look at the code that reads the
    /// value before changing the number.
    /// </summary>
    public long CelebribotFetchHeadToHeadStatsCooldown { get; set; }
    public int? CelebribotRewardWaitTimeInSeconds { get; set; }
    public string? SocialSharingLinks { get; set; }
    public string? SocialSharingMessage { get; set; }
    public string? SocialSharingDefaultLink { get; set; }

    /// <summary>
    /// The key begins with a "k" that the property's name lacks. Name matching wouldn't bridge
    /// that, so without the attribute the property would stay null.
    /// </summary>
    [JsonProperty("kLXChallengeHUBLETTimeout")]
    public string? LXChallengeHUBLETTimeout { get; set; }
    public string? TangoAppURL { get; set; }
    public string? TangoInstallLink { get; set; }
    public string? TangoURLs { get; set; }
    public string? TangoInviteURLs { get; set; }
    public string? TangoRawAndroidNewURL { get; set; }
    /// <summary>
    /// The address without a language. Those for es, it, pt, fr and de have keys of their own, and
    /// each is null if it wasn't sent. No property falls back to another, so a caller that finds
    /// TermsOfServiceURLEs null has to choose the replacement itself.
    /// </summary>
    public string? TermsOfServiceURL { get; set; }

    /// <summary>
    /// Json.NET forgives a difference in case when it matches names, but not an underscore. Without
    /// the attribute, "TermsOfServiceURL_es" would find no property and its value would be dropped.
    /// </summary>
    [JsonProperty("TermsOfServiceURL_es")]
    public string? TermsOfServiceURLEs { get; set; }

    [JsonProperty("TermsOfServiceURL_it")]
    public string? TermsOfServiceURLIt { get; set; }

    [JsonProperty("TermsOfServiceURL_pt")]
    public string? TermsOfServiceURLPt { get; set; }

    [JsonProperty("TermsOfServiceURL_fr")]
    public string? TermsOfServiceURLFr { get; set; }

    [JsonProperty("TermsOfServiceURL_de")]
    public string? TermsOfServiceURLDe { get; set; }
    /// <summary>
    /// Follows the same scheme as the terms of service, with the same five languages. A further
    /// language needs a property with its own key in both groups, as keys that match no property
    /// are ignored by default.
    /// </summary>
    public string? PrivacyPolicyURL { get; set; }

    [JsonProperty("PrivacyPolicyURL_es")]
    public string? PrivacyPolicyURLEs { get; set; }

    [JsonProperty("PrivacyPolicyURL_it")]
    public string? PrivacyPolicyURLIt { get; set; }

    [JsonProperty("PrivacyPolicyURL_pt")]
    public string? PrivacyPolicyURLPt { get; set; }

    [JsonProperty("PrivacyPolicyURL_fr")]
    public string? PrivacyPolicyURLFr { get; set; }

    [JsonProperty("PrivacyPolicyURL_de")]
    public string? PrivacyPolicyURLDe { get; set; }
    public string? PrivacyPracticesURL { get; set; }
    public string? IrvoEnablePasswordFallback { get; set; }
    /// <summary>
    /// These three polling intervals are plain ints, so 0 may stand for a key that wasn't sent and
    /// need not be a wish to poll without a pause.
    /// </summary>
    public int ConfigGamesLongPollingInterval { get; set; }
    public int ConfigGamesShortPollingInterval { get; set; }
    public int ConfigGamesVeryShortPollingInterval { get; set; }
    /// <summary>
    /// Units change from one property to the next and only the names tell them. One day is 86400000
    /// in this one, but 86400 in CollectionIdsDataFreshnessIntervalInSec below. Mixing them up
    /// makes a wait 1000 times too long or too short.
    /// </summary>
    public long CollectionReminderDialogCooldownMs { get; set; }
    public int CollectionReminderOverlayDaysCount { get; set; }
    public long CollectionItemUnlockableDialogCooldownMs { get; set; }
    public long? CollectionIdsDataFreshnessIntervalInSec { get; set; }
    /// <summary>
    /// The same three intervals again, under the prefixes LexalooFree and NewLexalooFree, but as
    /// texts. Here a missing key is null and not 0, so absence can be told, at the price of
    /// parsing. Code that handles all three groups has to treat the two types differently.
    /// </summary>
    public string? LexalooFreeConfigGamesLongPollingInterval { get; set; }
    public string? LexalooFreeConfigGamesShortPollingInterval { get; set; }
    public string? LexalooFreeConfigGamesVeryShortPollingInterval { get; set; }
    public string? NewLexalooFreeConfigGamesLongPollingInterval { get; set; }
    public string? NewLexalooFreeConfigGamesShortPollingInterval { get; set; }
    public string? NewLexalooFreeConfigGamesVeryShortPollingInterval { get; set; }
    public string? FacebookPermissionsPublish { get; set; }
    public string? FacebookProfileUrlFormatter { get; set; }
    /// <summary>
    /// One value for each of three prefixes: none, LexalooFree and NewLexalooFree. Choosing among
    /// them is left to the reader, as it is for RateMeRequiredAppVersion below.
    /// </summary>
    public string? FastModeNativeAdMoPubAdUnitID { get; set; }
    public string? LexalooFreeFastModeNativeAdMoPubAdUnitID { get; set; }
    public string? NewLexalooFreeFastModeNativeAdMoPubAdUnitID { get; set; }
    /// <summary>
    /// Being a text, version 5.10 stays distinct from 5.1. Compare versions part by part and not as
    /// texts, because "5.10" sorts before "5.9".
    /// </summary>
    public string? RateMeRequiredAppVersion { get; set; }
    public string? LexalooFreeRateMeRequiredAppVersion { get; set; }
    public string? NewLexalooFreeRateMeRequiredAppVersion { get; set; }
    public string? RateMeMaxPopupsPerAppVersion { get; set; }
    public string? RateMeMinStarRating { get; set; }
    public string? RateMeMinMovesForNewUser { get; set; }
    public string? RateMeMinMovesForCurrentUser { get; set; }
    public string? RateMeMinMovesForLapsedUser { get; set; }
    public string? RateMeAppStoreAppId { get; set; }
    public string? RateMeAppStoreLink { get; set; }
    public string? ThirdPartyAppTrackingList { get; set; }
    public string? OfflineSoloPlayResponseTime { get; set; }
    public string? MinNukeVersion { get; set; }
    public string? NukeToken { get; set; }
    public string? LeaderboardStalenessInterval { get; set; }
    public string? LeaderboardShortStalenessInterval { get; set; }
    /// <summary>
    /// A number that names its unit, unlike the two staleness intervals above, which are texts
    /// without one.
    /// </summary>
    public long? LeaderboardsCurrentDataFreshnessIntervalInSec { get; set; }
    /// <summary>
    /// A switch held as text. Test what it says and not whether it is there, since "false" and "0"
    /// are neither null nor empty.
    /// </summary>
    public string? CommunityPrestitialEnabled { get; set; }
    public string? CommunityPrestitialSessionCount { get; set; }
    public string? CommunityPrestitialNotNowButtonOptsOut { get; set; }
    public string? CommunityFetchLimit { get; set; }
    public string? CommunityProfilePrefetchLimit { get; set; }
    public string? InteractiveNotifMoveSnoozeLength { get; set; }
    /// <summary>
    /// If such a text has a decimal point, parse it with the invariant culture. Under German
    /// settings the point separates thousands, and "1.5" would become 15.
    /// </summary>
    public string? SoloPlayBotFudgeFactorEasy { get; set; }
    public string? SoloPlayBotFudgeFactorMedium { get; set; }
    public string? SoloPlayBotFudgeFactorHard { get; set; }
    public string? SoloPlayBotFudgeFactorPro { get; set; }
    public string? SoloPlayBotFudgeFactorNew { get; set; }
    public string? SoloPlayBotScoreDifferentialMultiplierBound { get; set; }
    public string? SoloPlayBotSensitivityLow { get; set; }
    public string? SoloPlayBotSensitivityHigh { get; set; }
    public string? SoloPlayBotSensitivityMax { get; set; }
    public string? SoloPlayBotMaxAllowedScore { get; set; }
    public string? SoloPlayBotScoreDifferenceBound { get; set; }
    public string? SoloSeriesBotUserId { get; set; }
    public string? SoloSeriesWhoopsPollThreshold { get; set; }
    public string? LastLanguageUpdateVersion { get; set; }
    public long? FastModeTimeBetweenMovesInSeconds { get; set; }

    /// <summary>
    /// The attribute fixes the lower-case first letter for writing. Reading would find the property
    /// without it, because names are also matched regardless of case.
    /// </summary>
    [JsonProperty("fastModeNumberOfMinimumFastMostGamesRequiredToStopSurfacingInteractiveDialog")]
    public string? FastModeNumberOfMinimumFastMostGamesRequiredToStopSurfacingInteractiveDialog { get; set; }
    public string? FastModeNumberOfTimesToShowInteractiveDialog { get; set; }
    public string? FastModeDurationBetweenShowingInteractiveDialog { get; set; }

    [JsonProperty("fastModeNumberOfMinimumFastMostGamesRequiredToStopSurfacingCreateGameTooltip")]
    public string? FastModeNumberOfMinimumFastMostGamesRequiredToStopSurfacingCreateGameTooltip { get; set; }
    public string? FastModeNumberOfTimesToShowCreateGameTooltip { get; set; }
    public string? FastModeDurationBetweenShowingInSecondsCreateGameTooltip { get; set; }
    public string? FastModeNativeAdRefreshRate { get; set; }
    public string? MFSAllCheckedOnLaunch { get; set; }
    public string? MFSFriendLimit { get; set; }
    public string? MFSSurfaceAfterSessionsNo { get; set; }
    public string? MFSSurfaceTimes { get; set; }
    public string? MFSCoolDownDays { get; set; }
    public string? MFSNoOfSuggested { get; set; }
    public string? MFSExcludedIdsCoolDownDays { get; set; }
    public string? DictionaryLogoAssetName { get; set; }
    public string? DictionaryStalenessInterval { get; set; }
    public string? EULAButtonText { get; set; }

    /// <summary>
    /// The capitals alone would be matched, but the underscores wouldn't, so the three COMM_CHANNEL
    /// keys depend on their attributes. Renaming the properties is harmless to the JSON as long as
    /// the attributes stay.
    /// </summary>
    [JsonProperty("COMM_CHANNEL_ID")]
    public string? CommChannelID { get; set; }

    [JsonProperty("COMM_CHANNEL_SHOW_FOR_PAYER")]
    public string? CommChannelShowForPayer { get; set; }

    [JsonProperty("COMM_CHANNEL_CELL_MIN_OS")]
    public string? CommChannelCellMinOS { get; set; }
    public int? CommsScreenLoadTimeoutSeconds { get; set; }
    public string? PrestitialPresenceURLScheme { get; set; }

    [JsonProperty("lxo2_hindsight_opt_in_dialog_views_max")]
    public string? Lxo2HindsightOptInDialogViewsMax { get; set; }
    public string? QtrackPruneTimeInterval { get; set; }
    public string? ConversationKillSwitch { get; set; }
    public int ConversationNewMessagesPollInterval { get; set; }
    public string? ConfigsGarbageCollectorDeleteLimitV2 { get; set; }
    public string? QtrackPruneDeleteLimit { get; set; }
    public string? ConfigsGarbageCollectorTimeInterval { get; set; }
    public string? ConversationCenterChatDeleteLimit { get; set; }
    public string? UsersDeleteLimit { get; set; }
    public string? WordieGamesDescriptionCopy { get; set; }
    public string? BrandedSoloPlayHQXID { get; set; }
    public string? BrandedSoloPlayImageAssetHostPath { get; set; }
    public string? BrandedSoloPlayIntroCopy { get; set; }
    public string? BrandedSoloPlayIntroTimingCopy { get; set; }
    public string? InlineEntryNotificationsDisplayInterval { get; set; }
    public string? SMSInviteLink { get; set; }
    public string? SocialSharingInviteURL { get; set; }
    public string? LapserInviteSMSInviteURL { get; set; }
    public string? LapserInviteFBMessengerInviteURL { get; set; }
    public string? LapserInviteWhatsAppInviteURL { get; set; }
    /// <summary>
    /// A missing key gives 0, so an hour of 0 that was sent and one that wasn't look alike. No
    /// range is checked here.
    /// </summary>
    public int LeaderboardRollOverNotifHour { get; set; }
    /// <summary>
    /// Held as numbers, so an area code taken from a phone number has to be parsed before it is
    /// looked up. Null means that no list was sent, an empty list that one came without codes.
    /// </summary>
    public List<int>? SMSApprovedAreaCodes { get; set; }
    /// <summary>
    /// A text, although FastModeTimeBetweenMovesInSeconds, its counterpart outside live
    /// tournaments, is a nullable long. The two can't be swapped without parsing.
    /// </summary>
    public string? FastModeTimeBetweenMovesInSecondsLiveTournament { get; set; }
    public string? FastModeTimeBufferBetweenMovesInSecondsLiveTournament { get; set; }
    public string? ConfigGamesLongPollingIntervalForLiveTournament { get; set; }
    public long OptimizationWarmLaunchFetchStalenessInterval { get; set; }
    /// <summary>
    /// Stays raw JSON, so reading the document checks only that it is an array. The shape of its
    /// elements is first tested where they are used.
    /// </summary>
    public JArray? Stickers { get; set; }
    public int? PackageFetchFreshnessIntervalInSec { get; set; }
    public int? CoinProductsFetchFreshnessIntervalInSec { get; set; }
    public string? MigrationCellBackground { get; set; }
    public string? MigrationCellLogo { get; set; }
    public string? Lexloo2StoreAdjustURL { get; set; }
    public string? AuthTokenExpirationRenewalThresholdInterval { get; set; }
    /// <summary>
    /// These four lengths are the only properties with initialisers. A missing key keeps the number
    /// given here, while a sent 0 replaces it, so readers need no fallback for absence. With the
    /// defaults, the normal queue is twice its cache (2000 to 1000) and the high one ten times
    /// (10000 to 1000).
    /// </summary>
    public int QtrackQueueLengthNormalPriority { get; set; } = 2000;
    public int QtrackCacheLengthNormalPriority { get; set; } = 1000;
    public int QtrackQueueLengthHighPriority { get; set; } = 10000;
    public int QtrackCacheLengthHighPriority { get; set; } = 1000;
    public string? Lexloo2GooglePlayStoreURL { get; set; }
    public string? Lexloo2AppStoreURL { get; set; }
    public string? DeeplinkDomain { get; set; }
    public string? LexalooInviteImageURL { get; set; }
    public string? DRAVRewardedAdName { get; set; }
    public int? BadgesFreshnessIntervalInSec { get; set; }
    public int AchievementDefinitionsFreshnessIntervalInSec { get; set; }
    public int AchievementProgressFreshnessIntervalInSec { get; set; }
    public int AchievementLevelFreshnessIntervalInSec { get; set; }
    /// <summary>
    /// Levels are texts, being the names in a JSON object, so a numeric level must be turned into
    /// its key first. Prefer TryGetValue, since the indexer throws for a level that isn't listed.
    /// </summary>
    public Dictionary<string, int>? ClubsMaxMembersPerLevel { get; set; }
    public long ClubsRequestGameCooldown { get; set; }
    public bool GuildsShouldFetchInvitesOnHublet { get; set; }
    /// <summary>
    /// In seconds, while the expiry of join requests right after it is in milliseconds: a week is
    /// 604800 here and 604800000 there. A missing key gives 0 here but null there.
    /// </summary>
    public long GuildsInviteExpiryTimeInSec { get; set; }
    public long? GuildsJoinRequestExpirationTimeInMillis { get; set; }
    public long MaxGuildInvites { get; set; }
    public long GuildsJoinRequestLimit { get; set; }
    public long GuildsJoinGuildLimit { get; set; }
    public long GuildsJoinRequestRejectedCooldown { get; set; }
    public long GuildsJoinRequestEjectedCooldown { get; set; }
    public string? GuildsIconTestBaseUrl { get; set; }
    public string? GuildsIconBaseUrl { get; set; }
    public List<string>? GuildsIconTestCoreList { get; set; }
    public List<string>? GuildsIconCoreList { get; set; }
    public long? GuildsDailyPuzzleExpireSoonSeconds { get; set; }
    public long? CrosswordsPuzzleExpireSoonSeconds { get; set; }
    public long GuildsLeaderboardAlmostOverThresholdInSec { get; set; }
    public long GuildsLeaderboardAlmostOverFreshnessIntervalInSec { get; set; }
    public long HeadToHeadStatsFreshnessIntervalSeconds { get; set; }
    public string? TieredReferralsGenericInviteImageUrl { get; set; }
    public string? TieredReferralsLapserInviteImageUrl { get; set; }
    public string? OffersBaseFeatureCarouselUrl { get; set; }
    public string? OffersBaseIconsUrl { get; set; }
    public List<string>? OffersPackageWhiteList { get; set; }
    public string? CompliancePortalURL { get; set; }
    public string? ComplianceDefaultPortalURL { get; set; }
    public string? DeleteMyAccountUrl { get; set; }
    public string? CompliancePinPath { get; set; }
    public string? ComplianceCCPAPortalUrl { get; set; }
    /// <summary>
    /// These nullable switches have three states: on, off and not sent. Compare with true or supply
    /// a default, as a bool? can't stand alone as a condition.
    /// </summary>
    public bool? UseOptimizationServiceEXVO { get; set; }
    public bool? UseAssetBundlesForCosmetics { get; set; }
    public bool? HotReloadEnabled { get; set; }

    /// <summary>
    /// The three hash keys are the same ones that snake case gives the properties of
    /// ManifestHashesCollection, so both types read the same names. Change a key in both places or
    /// they drift apart.
    /// </summary>
    [JsonProperty("primary_manifest_hash")]
    public string? PrimaryManifestHash { get; set; }

    [JsonProperty("permanent_manifest_hash")]
    public string? PermanentManifestHash { get; set; }

    [JsonProperty("limited_time_manifest_hash")]
    public string? LimitedTimeManifestHash { get; set; }
    public List<string>? FetchGamesNoInventoryPollSubType { get; set; }
    public List<string>? DisabledFetchInventoryReasons { get; set; }
    public List<string>? DsaReportNoEmailRequiredCategoryIndexes { get; set; }
    public string? CustomerSupportUrl { get; set; }
    public string? TapjoyPlacementId { get; set; }
    public string? TapjoyPlacementIdK1 { get; set; }
    public long? TapjoyRewardCheckTimeMillis { get; set; }
    public int? AdWarmLaunchThresholdSeconds { get; set; }
    public long? GuestAuthHqxEmailRetryCooldownMillis { get; set; }

    [JsonProperty("sendFpsToBackendForHighFrameRatesSeconds")]
    public int? SendFpsToBackendForHighFrameRatesSeconds { get; set; }

    [JsonProperty("sendFpsToBackendForLowFrameRatesSeconds")]
    public int? SendFpsToBackendForLowFrameRatesSeconds { get; set; }

    /// <summary>
    /// Null if it wasn't sent, and a product with null is null again. Put a number in its place
    /// before multiplying; 1 would change nothing.
    /// </summary>
    [JsonProperty("frameRateLimiterMultiplier")]
    public float? FrameRateLimiterMultiplier { get; set; }

    [JsonProperty("sendFpsToBackendMaxDeltaSeconds")]
    public int? SendFpsToBackendMaxDeltaSeconds { get; set; }

    [JsonProperty("inAppPurchaseStoreInitTimeoutSeconds")]
    public int? InAppPurchaseStoreInitTimeoutSeconds { get; set; }

    /// <summary>
    /// The four trackBatch limits have no initialisers, so a missing key gives null, where the
    /// Qtrack lengths above would keep their defaults. The reader has to bring the fallback.
    /// </summary>
    [JsonProperty("trackBatchNormalPriorityMaxQueuedJobs")]
    public int? TrackBatchNormalPriorityMaxQueuedJobs { get; set; }

    [JsonProperty("trackBatchNormalPriorityMaxBatchSize")]
    public int? TrackBatchNormalPriorityMaxBatchSize { get; set; }

    [JsonProperty("trackBatchHighPriorityMaxQueuedJobs")]
    public int? TrackBatchHighPriorityMaxQueuedJobs { get; set; }

    [JsonProperty("trackBatchHighPriorityMaxBatchSize")]
    public int? TrackBatchHighPriorityMaxBatchSize { get; set; }

    [JsonProperty("activeCheckTimeoutSeconds")]
    public int? ActiveCheckTimeoutSeconds { get; set; }
    public List<NetworkCallConfigOverride>? NetworkCallOverrides { get; set; }
    public int MetricFireBatchIntervalSeconds { get; set; }
    public List<string>? QLoggerConfig { get; set; }
    public List<SampleRateOverride>? QLoggerSampleRates { get; set; }
    public long? CachedUserResponseTtlSeconds { get; set; }
    public long? QStorePurchaseCoinSyncEagerTimeInMs { get; set; }
    public long? QStoreTransactionFetchCooldown { get; set; }

    /// <summary>What the web store's card says, by the key that an experiment names.</summary>
    public Dictionary<string, LocaleMap<QStoreContentConfigModel>>? QStoreContentConfig { get; set; }

    /// <summary>
    /// Weigh a timeout together with its retries: if retries come on top of the first try, 10
    /// seconds with 2 retries can hold a caller for 30 seconds.
    /// </summary>
    public int? NetworkTimeoutSeconds { get; set; }
    public int? NetworkMaxInternalErrorRetries { get; set; }
    public int? ServiceTimeoutSeconds { get; set; }
    public int? ServiceTimeoutRetries { get; set; }
    public long? InboxLatestMessagesFreshnessIntervalInSec { get; set; }
    public long? FetchCurrentGuildFullFreshnessIntervalInSec { get; set; }
    public long? FetchCrosswordsPuzzleStatusFreshnessIntervalInSec { get; set; }
    public float? ClientMinVersion { get; set; }
    public int? FavoriteFriendsBufferFlushTimeSeconds { get; set; }
    public long? WordSearchFetchDataFreshnessIntervalInSec { get; set; }
    public int? WordSearchVersion { get; set; }
    public float? PowerUpTimeOutForSafeGuard { get; set; }
    public long? DoziRodoFetchLeaderboardDataFreshnessIntervalInSec { get; set; }
    public long? OneWordFetchLeaderboardDataFreshnessIntervalInSec { get; set; }

    /// <summary>By dates such as "20261224".</summary>
    public Dictionary<string, WotdModel>? WordOfTheDay { get; set; }
    /// <summary>
    /// Absence has several forms: no dictionary at all, no entry for a key, or an entry whose list
    /// is null or empty. A reader has to handle each of them.
    /// </summary>
    public Dictionary<string, List<string>>? AllowedPopupKeys { get; set; }
    public int SCTileBagDistributionVersion { get; set; }
    public int LocalStorageSaveThrottleMillis { get; set; }
    public int? PrestitialDefaultRetryLoadLimit { get; set; }
    public int? PrestitialDefaultTimeBetweenRetriesInSeconds { get; set; }
    public bool? EnableOptimisticRewardedAdGrant { get; set; }

    /// <summary>
    /// Builds a new collection on each call, so SetHash or Update on the result leaves this
    /// response as it was. Hashes that weren't sent are passed on as null; if none was sent, the
    /// result's IsEmpty is true.
    /// </summary>
    public ManifestHashesCollection GetManifestCollection() =>
        new()
        {
            PrimaryManifestHash = PrimaryManifestHash,
            PermanentManifestHash = PermanentManifestHash,
            LimitedTimeManifestHash = LimitedTimeManifestHash,
        };
}
