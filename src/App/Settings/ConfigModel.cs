/*
 * Builds a fixed snapshot of tuning values from two sources, the back end's document and the local
 * settings database. Each property is worked out once, during construction, and has no setter, so
 * a later change in a source shows up only in a new model. The usual pattern takes the document's
 * value and, if that is null, the setting found by its text key; other properties read just one
 * source or end in a constant. ConfigManager creates a model without a document at first and
 * another for each document it applies, so code that holds on to an old model keeps the old
 * values.
 */
using Brisko.Core.Util;
using Brisko.ProtoDB;
using Lexaloo.Common.Configuration;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>
/// What tunes the features: the values of the back end's document, and those of the settings until it arrives or where it
/// has none.
/// </summary>
public sealed class ConfigModel(IProtoDatabase settings, ConfigResponse? document = null)
{
    /// <summary>
    /// The document's value goes through ParseInt, with 0 as the fallback. The setting counts only
    /// while there is no document: once there is one, it isn't consulted, whatever the document
    /// holds here.
    /// </summary>
    public int MaxActiveGamesForCreate { get; } =
        document is null
            ? settings.GetSetting("MaxActiveGamesForCreate")
            : StringUtil.ParseInt(document.MaxActiveGamesForCreate, 0);
    /// <summary>
    /// The setting is read just when the left side is null. A 0 in the document is therefore a
    /// value: with 0 there and 86400 in the setting, the result is 0.
    /// </summary>
    public long ClassicGameDurationSeconds { get; } =
        document?.ClassicGameDurationSeconds ?? settings.GetSetting("ClassicGameDurationSeconds");
    /// <summary>
    /// Neither this name nor those of the next two intervals give a unit, and the numbers are
    /// passed on unconverted.
    /// </summary>
    public int ConfigGamesLongPollingInterval { get; } =
        document?.ConfigGamesLongPollingInterval ?? settings.GetSetting("ConfigGamesLongPollingInterval");
    public int ConfigGamesShortPollingInterval { get; } =
        document?.ConfigGamesShortPollingInterval ?? settings.GetSetting("ConfigGamesShortPollingInterval");
    public int ConfigGamesVeryShortPollingInterval { get; } =
        document?.ConfigGamesVeryShortPollingInterval ?? settings.GetSetting("ConfigGamesVeryShortPollingInterval");
    /// <summary>
    /// The cast gives both sides of ?? a common type, because ListOf returns an array. The same
    /// cast appears wherever a list falls back to a setting.
    /// </summary>
    public IReadOnlyList<string> FetchGamesNoInventoryPollSubType { get; } =
        (IReadOnlyList<string>?)document?.FetchGamesNoInventoryPollSubType
        ?? ListOf(settings.GetSetting("FetchGamesNoInventoryPollSubType"));
    /// <summary>
    /// Both sources name this value differently from the property and state seconds, which the
    /// property's name leaves out. Nothing is converted.
    /// </summary>
    public long RemoteStorageFetchFreshnessInterval { get; } =
        document?.RemoteStorageFreshnessIntervalInSec ?? settings.GetSetting("RemoteStorageFreshnessIntervalInSec");
    public long CustomTilesFetchFreshnessInterval { get; } =
        document?.CustomTilesFetchFreshnessInterval ?? settings.GetSetting("CustomTilesFetchFreshnessInterval");

    public long FastModeTimeBetweenMovesInSeconds { get; } =
        document?.FastModeTimeBetweenMovesInSeconds ?? settings.GetSetting("FastModeTimeBetweenMovesInSeconds");

    public long CachedUserResponseTtlSeconds { get; } =
        document?.CachedUserResponseTtlSeconds ?? settings.GetSetting("CachedUserResponseTtlSeconds");
    /// <summary>
    /// IdsOf turns a missing setting into an empty array, so the list of ids isn't null even if
    /// neither source has one.
    /// </summary>
    public IReadOnlyList<HqxId> OpenPracticePartnerBotIds { get; } =
        (IReadOnlyList<HqxId>?)document?.OpenPracticePartnerBotIds
        ?? IdsOf(settings.GetSetting("OpenPracticePartnerBotIds"));
    public IReadOnlyList<HqxId> PracticePartnerBotIds { get; } =
        (IReadOnlyList<HqxId>?)document?.PracticePartnerBotIds ?? IdsOf(settings.GetSetting("PracticePartnerBotIds"));
    public IReadOnlyList<HqxId> CelebribotIds { get; } =
        (IReadOnlyList<HqxId>?)document?.CelebribotIds ?? IdsOf(settings.GetSetting("CelebribotIds"));
    public long CelebribotFetchHeadToHeadStatsCooldown { get; } =
        document?.CelebribotFetchHeadToHeadStatsCooldown
        ?? settings.GetSetting("CelebribotFetchHeadToHeadStatsCooldown");
    public int CelebribotRewardWaitTimeInSeconds { get; } =
        document?.CelebribotRewardWaitTimeInSeconds ?? settings.GetSetting("CelebribotRewardWaitTimeInSeconds");
    /// <summary>
    /// No setting stands behind this one. The result is 0 before a document comes, so a reader
    /// can't tell that state from a document that says 0.
    /// </summary>
    public int SoloChallengeTileBagDistributionVersion { get; } = document?.SCTileBagDistributionVersion ?? 0;

    public long FuturePersonalChallengesFreshnessIntervalInSeconds { get; } =
        document?.FuturePersonalChallengesFreshnessIntervalInSeconds
        ?? settings.GetSetting("FuturePersonalChallengesFreshnessIntervalInSeconds");
    public int BadgesFreshnessIntervalInSec { get; } =
        document?.BadgesFreshnessIntervalInSec ?? settings.GetSetting("BadgesFreshnessIntervalInSec");
    public int ProfileFrameLimitTimeLeftToEarn { get; } =
        document?.ProfileFrameLimitTimeLeftToEarn ?? settings.GetSetting("ProfileFrameLimitTimeLeftToEarn");
    public long DailyChallengeFetchFreshnessInterval { get; } =
        document?.DailyChallengeFetchFreshnessInterval ?? settings.GetSetting("DailyChallengeFetchFreshnessInterval");
    public int WordSearchVersion { get; } = document?.WordSearchVersion ?? settings.GetSetting("WordSearchVersion");
    public long CrosswordsPuzzleExpireSoonSeconds { get; } =
        document?.CrosswordsPuzzleExpireSoonSeconds ?? settings.GetSetting("CrosswordsPuzzleExpireSoonSeconds");
    public long FetchCrosswordsPuzzleStatusFreshnessIntervalInSec { get; } =
        document?.FetchCrosswordsPuzzleStatusFreshnessIntervalInSec
        ?? settings.GetSetting("FetchCrosswordsPuzzleStatusFreshnessIntervalInSec");
    public long DoziRodoFetchLeaderboardDataFreshnessIntervalInSec { get; } =
        document?.DoziRodoFetchLeaderboardDataFreshnessIntervalInSec
        ?? settings.GetSetting("DoziRodoFetchLeaderboardDataFreshnessIntervalInSec");
    public long OneWordFetchLeaderboardDataFreshnessIntervalInSec { get; } =
        document?.OneWordFetchLeaderboardDataFreshnessIntervalInSec
        ?? settings.GetSetting("OneWordFetchLeaderboardDataFreshnessIntervalInSec");

    /// <summary>
    /// The document and the setting use another name, ending in InSec. It is the same unit, so the
    /// number is passed on as it is.
    /// </summary>
    public long LeaderboardsCurrentDataFreshnessIntervalSeconds { get; } =
        document?.LeaderboardsCurrentDataFreshnessIntervalInSec
        ?? settings.GetSetting("LeaderboardsCurrentDataFreshnessIntervalInSec");
    public int LeaderboardRollOverNotifHour { get; } =
        document?.LeaderboardRollOverNotifHour ?? settings.GetSetting("LeaderboardRollOverNotifHour");
    /// <summary>
    /// An empty text in the document isn't null, so it wins over the setting.
    /// </summary>
    public string? LastLanguageUpdateVersion { get; } =
        document?.LastLanguageUpdateVersion ?? settings.GetSetting("LastLanguageUpdateVersion");

    /// <summary>
    /// The document already has a dictionary, while the setting is text that must be parsed. If the
    /// setting is missing, ?. skips the parsing and the result stays null, which readers must
    /// expect.
    /// </summary>
    public IReadOnlyDictionary<string, int>? ClubsMaxMembersPerLevel { get; } =
        document?.ClubsMaxMembersPerLevel
        ?? settings.GetSetting("ClubsMaxMembersPerLevel")?.ParseStringToIntDictionary();
    /// <summary>
    /// Milliseconds are stated by the property's name alone: the document and the setting omit the
    /// unit, and the number isn't converted. The same goes for the two cooldowns after a rejected
    /// or ejected join request.
    /// </summary>
    public long ClubsRequestGameCooldownMillis { get; } =
        document?.ClubsRequestGameCooldown ?? settings.GetSetting("ClubsRequestGameCooldown");
    /// <summary>
    /// A false in the document is a value too and wins over a true in the setting.
    /// </summary>
    public bool GuildsShouldFetchInvitesOnHublet { get; } =
        document?.GuildsShouldFetchInvitesOnHublet ?? settings.GetSetting("GuildsShouldFetchInvitesOnHublet");
    /// <summary>
    /// Seconds here, but milliseconds for the join request just below: an hour is 3600 in this one
    /// and 3600000 in that one.
    /// </summary>
    public long GuildsInviteExpiryTimeSeconds { get; } =
        document?.GuildsInviteExpiryTimeInSec ?? settings.GetSetting("GuildsInviteExpiryTimeInSec");
    public long GuildsJoinRequestExpirationTimeMillis { get; } =
        document?.GuildsJoinRequestExpirationTimeInMillis
        ?? settings.GetSetting("GuildsJoinRequestExpirationTimeInMillis");
    public long MaxGuildInvites { get; } = document?.MaxGuildInvites ?? settings.GetSetting("MaxGuildInvites");
    public long GuildsJoinRequestLimit { get; } =
        document?.GuildsJoinRequestLimit ?? settings.GetSetting("GuildsJoinRequestLimit");
    public long GuildsJoinGuildLimit { get; } =
        document?.GuildsJoinGuildLimit ?? settings.GetSetting("GuildsJoinGuildLimit");
    public long GuildsJoinRequestRejectedCooldownMillis { get; } =
        document?.GuildsJoinRequestRejectedCooldown ?? settings.GetSetting("GuildsJoinRequestRejectedCooldown");
    public long GuildsJoinRequestEjectedCooldownMillis { get; } =
        document?.GuildsJoinRequestEjectedCooldown ?? settings.GetSetting("GuildsJoinRequestEjectedCooldown");
    /// <summary>
    /// An empty list from the document isn't null, so it replaces the setting's list instead of
    /// falling back to it.
    /// </summary>
    public IReadOnlyList<string> GuildsIconCoreList { get; } =
        (IReadOnlyList<string>?)document?.GuildsIconCoreList ?? ListOf(settings.GetSetting("GuildsIconCoreList"));
    public string? GuildsIconBaseUrl { get; } = document?.GuildsIconBaseUrl ?? settings.GetSetting("GuildsIconBaseUrl");
    public long FetchCurrentGuildFullFreshnessIntervalInSec { get; } =
        document?.FetchCurrentGuildFullFreshnessIntervalInSec
        ?? settings.GetSetting("FetchCurrentGuildFullFreshnessIntervalInSec");
    public long GuildsDailyPuzzleExpireSoonSeconds { get; } =
        document?.GuildsDailyPuzzleExpireSoonSeconds ?? settings.GetSetting("GuildsDailyPuzzleExpireSoonSeconds");
    /// <summary>
    /// The document's member ends in InSec but the setting's key in Seconds, whereas for the next
    /// property both end in InSec. The keys are plain text, so the compiler won't notice one that
    /// was changed to match its neighbour.
    /// </summary>
    public long GuildsLeaderboardAlmostOverThresholdSeconds { get; } =
        document?.GuildsLeaderboardAlmostOverThresholdInSec
        ?? settings.GetSetting("GuildsLeaderboardAlmostOverThresholdSeconds");
    public long GuildsLeaderboardAlmostOverFreshnessIntervalSeconds { get; } =
        document?.GuildsLeaderboardAlmostOverFreshnessIntervalInSec
        ?? settings.GetSetting("GuildsLeaderboardAlmostOverFreshnessIntervalInSec");

    public string? LexalooInviteImageURL { get; } =
        document?.LexalooInviteImageURL ?? settings.GetSetting("LexalooInviteImageURL");
    public int FavoriteFriendsBufferFlushTimeSeconds { get; } =
        document?.FavoriteFriendsBufferFlushTimeSeconds ?? settings.GetSetting("FavoriteFriendsBufferFlushTimeSeconds");

    /// <summary>
    /// This and the other conversation values come from the settings alone, so a document that
    /// arrives leaves them as they were.
    /// </summary>
    public int ConversationNewMessagesPollIntervalMillis { get; } =
        settings.GetSetting("ConversationNewMessagesPollIntervalMillis");
    public int ConversationTimeToLiveInSeconds { get; } = settings.GetSetting("ConversationTimeToLiveInSeconds");
    public int ConversationTypingTimeout { get; } = settings.GetSetting("ConversationTypingTimeout");
    public int ConversationLatestMessagesHydrationPageSize { get; } =
        settings.GetSetting("ConversationLatestMessagesHydrationPageSize");

    /// <summary>
    /// Read from the settings alone. ListOf removes the blanks before it cuts at the commas, so "a,
    /// b" gives "a" and "b", but "a b, c" gives "ab" and "c". Two commas in a row leave an empty
    /// entry.
    /// </summary>
    public IReadOnlyList<string> CoinProducts { get; } = ListOf(settings.GetSetting("CoinProducts"));
    /// <summary>
    /// The other way round: just the document can fill this, and until it does the list is empty
    /// rather than null.
    /// </summary>
    public IReadOnlyList<string> DisabledFetchInventoryReasons { get; } = document?.DisabledFetchInventoryReasons ?? [];
    /// <summary>
    /// The two sources use different names for the same list, so a search for one of them doesn't
    /// find the other.
    /// </summary>
    public IReadOnlyList<string> OffersPackageAllowList { get; } =
        (IReadOnlyList<string>?)document?.OffersPackageWhiteList
        ?? ListOf(settings.GetSetting("OffersPackageAllowList"));
    public long CollectionReminderDialogCooldownMs { get; } =
        document?.CollectionReminderDialogCooldownMs ?? settings.GetSetting("CollectionReminderDialogCooldownMs");
    public int CollectionReminderOverlayDaysCount { get; } =
        document?.CollectionReminderOverlayDaysCount ?? settings.GetSetting("CollectionReminderOverlayDaysCount");
    public long CollectionItemUnlockableDialogCooldownMs { get; } =
        document?.CollectionItemUnlockableDialogCooldownMs
        ?? settings.GetSetting("CollectionItemUnlockableDialogCooldownMs");
    public long CollectionIdsDataFreshnessIntervalInSec { get; } =
        document?.CollectionIdsDataFreshnessIntervalInSec
        ?? settings.GetSetting("CollectionIdsDataFreshnessIntervalInSec");
    public bool UseAssetBundlesForCosmetics { get; } =
        document?.UseAssetBundlesForCosmetics ?? settings.GetSetting("UseAssetBundlesForCosmetics");
    /// <summary>
    /// Both sources spell it PowerUpTimeOutForSafeGuard, so the setting must be looked up by that
    /// name and not by the property's.
    /// </summary>
    public float PowerUpTimeOutSafeguard { get; } =
        document?.PowerUpTimeOutForSafeGuard ?? settings.GetSetting("PowerUpTimeOutForSafeGuard");
    public string? TapjoyPlacementId { get; } = document?.TapjoyPlacementId ?? settings.GetSetting("TapjoyPlacementId");
    public string? TapjoyPlacementIdK1 { get; } =
        document?.TapjoyPlacementIdK1 ?? settings.GetSetting("TapjoyPlacementIdK1");
    /// <summary>
    /// Null is passed on here and in the next two properties: there is no setting to fall back to,
    /// so the reader has to decide what applies without a value.
    /// </summary>
    public long? QStorePurchaseCoinSyncEagerTimeInMs { get; } = document?.QStorePurchaseCoinSyncEagerTimeInMs;
    public long? QStoreTransactionFetchCooldown { get; } = document?.QStoreTransactionFetchCooldown;
    public IReadOnlyDictionary<string, LocaleMap<QStoreContentConfigModel>>? QStoreContentConfig { get; } =
        document?.QStoreContentConfig;
    public long TapjoyRewardCheckTimeMillis { get; } =
        document?.TapjoyRewardCheckTimeMillis ?? settings.GetSetting("TapjoyRewardCheckTimeMillis");
    public bool EnableOptimisticRewardedAdGrant { get; } =
        document?.EnableOptimisticRewardedAdGrant ?? settings.GetSetting("EnableOptimisticRewardedAdGrant");
    public int AdWarmLaunchThresholdSeconds { get; } =
        document?.AdWarmLaunchThresholdSeconds ?? settings.GetSetting("AdWarmLaunchThresholdSeconds");
    /// <summary>
    /// Three cases: 0 without a document, 3 if the document leaves the value out, and otherwise the
    /// document's own number, even 0. The ?? belongs to the last branch, so 3 can't appear before a
    /// document has come.
    /// </summary>
    public int PrestitialDefaultRetryLoadLimit { get; } =
        document is null ? 0 : document.PrestitialDefaultRetryLoadLimit ?? 3;
    /// <summary>
    /// Decided in the same way, with 4 as the value for a document that leaves it out: no document
    /// gives 0, a document without it gives 4, and one that says 10 gives 10.
    /// </summary>
    public int PrestitialDefaultTimeBetweenRetriesInSeconds { get; } =
        document is null ? 0 : document.PrestitialDefaultTimeBetweenRetriesInSeconds ?? 4;

    /// <summary>
    /// The setting's key is the plain name for the default address and adds "_es", "_it" and so on
    /// for a language, while the document's members add "Es" or "It". ConfigManager chooses among
    /// the languages; here each address falls back to the setting of its own language, not to the
    /// default address.
    /// </summary>
    public string? TermsOfServiceURL { get; } = document?.TermsOfServiceURL ?? settings.GetSetting("TermsOfServiceURL");
    public string? TermsOfServiceURLEs { get; } =
        document?.TermsOfServiceURLEs ?? settings.GetSetting("TermsOfServiceURL_es");
    public string? TermsOfServiceURLIt { get; } =
        document?.TermsOfServiceURLIt ?? settings.GetSetting("TermsOfServiceURL_it");
    public string? TermsOfServiceURLPt { get; } =
        document?.TermsOfServiceURLPt ?? settings.GetSetting("TermsOfServiceURL_pt");
    public string? TermsOfServiceURLFr { get; } =
        document?.TermsOfServiceURLFr ?? settings.GetSetting("TermsOfServiceURL_fr");
    public string? TermsOfServiceURLDe { get; } =
        document?.TermsOfServiceURLDe ?? settings.GetSetting("TermsOfServiceURL_de");
    public string? PrivacyPolicyURL { get; } = document?.PrivacyPolicyURL ?? settings.GetSetting("PrivacyPolicyURL");
    public string? PrivacyPolicyURLEs { get; } =
        document?.PrivacyPolicyURLEs ?? settings.GetSetting("PrivacyPolicyURL_es");
    public string? PrivacyPolicyURLIt { get; } =
        document?.PrivacyPolicyURLIt ?? settings.GetSetting("PrivacyPolicyURL_it");
    public string? PrivacyPolicyURLPt { get; } =
        document?.PrivacyPolicyURLPt ?? settings.GetSetting("PrivacyPolicyURL_pt");
    public string? PrivacyPolicyURLFr { get; } =
        document?.PrivacyPolicyURLFr ?? settings.GetSetting("PrivacyPolicyURL_fr");
    public string? PrivacyPolicyURLDe { get; } =
        document?.PrivacyPolicyURLDe ?? settings.GetSetting("PrivacyPolicyURL_de");
    /// <summary>
    /// The block list addresses are read from the settings alone, so they are the same in the model
    /// made at the start and in one made from a document.
    /// </summary>
    public string? BlockListURL { get; } = settings.GetSetting("BlockListURL");
    public string? BlockListURLEs { get; } = settings.GetSetting("BlockListURL_es");
    public string? BlockListURLIt { get; } = settings.GetSetting("BlockListURL_it");
    public string? BlockListURLPt { get; } = settings.GetSetting("BlockListURL_pt");
    public string? BlockListURLFr { get; } = settings.GetSetting("BlockListURL_fr");
    public string? BlockListURLDe { get; } = settings.GetSetting("BlockListURL_de");
    /// <summary>
    /// From the settings alone as well. This group has a British address, which ConfigManager
    /// passes to its choice; if it is null, "gb" gets this default one.
    /// </summary>
    public string? ReportAbuseWebsiteUrl { get; } = settings.GetSetting("ReportAbuseWebsiteUrl");
    public string? ReportAbuseWebsiteUrlEs { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_es");
    public string? ReportAbuseWebsiteUrlIt { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_it");
    public string? ReportAbuseWebsiteUrlPt { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_pt");
    public string? ReportAbuseWebsiteUrlFr { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_fr");
    public string? ReportAbuseWebsiteUrlDe { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_de");
    public string? ReportAbuseWebsiteUrlGb { get; } = settings.GetSetting("ReportAbuseWebsiteUrl_gb");
    /// <summary>
    /// From here to CustomerSupportUrl, the document isn't asked either.
    /// </summary>
    public string? CompliancePortalURL { get; } = settings.GetSetting("CompliancePortalURL");
    public string? ComplianceDefaultPortalURL { get; } = settings.GetSetting("ComplianceDefaultPortalURL");
    public string? ComplianceCCPAPortalUrl { get; } = settings.GetSetting("ComplianceCCPAPortalUrl");
    public string? DeleteMyAccountUrl { get; } = settings.GetSetting("DeleteMyAccountUrl");
    public string? CustomerSupportUrl { get; } = settings.GetSetting("CustomerSupportUrl");
    public long DsaCategoriesFetchFreshnessInterval { get; } =
        document?.DsaCategoriesFetchFreshnessIntervalInSec
        ?? settings.GetSetting("DsaCategoriesFetchFreshnessIntervalInSec");
    /// <summary>
    /// The indexes stay text, as in the setting, so they have to be compared as text and not as
    /// numbers.
    /// </summary>
    public IReadOnlyList<string> DsaReportNoEmailRequiredCategoryIndexes { get; } =
        (IReadOnlyList<string>?)document?.DsaReportNoEmailRequiredCategoryIndexes
        ?? ListOf(settings.GetSetting("DsaReportNoEmailRequiredCategoryIndexes"));

    /// <summary>
    /// Without a document, this and the next three flags are false, which means not disabled. Code
    /// that must respect the back end's choice has to read them from a model made after the
    /// document came.
    /// </summary>
    public bool IsCookieMigrationDisabled { get; } = document?.IsCookieMigrationDisabled ?? false;
    public bool IsRNStorageMigrationDisabled { get; } = document?.IsRNStorageMigrationDisabled ?? false;
    public bool IsLegacyMigrationDisabled { get; } = document?.IsLegacyMigrationDisabled ?? false;
    public bool IsNativeStorageMigrationDisabled { get; } = document?.IsNativeStorageMigrationDisabled ?? false;
    public long GuestAuthHqxEmailRetryCooldownMillis { get; } =
        document?.GuestAuthHqxEmailRetryCooldownMillis ?? settings.GetSetting("GuestAuthHqxEmailRetryCooldownMillis");
    public string? Lexloo2StoreAdjustURL { get; } =
        document?.Lexloo2StoreAdjustURL ?? settings.GetSetting("Lexloo2StoreAdjustURL");

    public int CommsScreenLoadTimeoutSeconds { get; } =
        document?.CommsScreenLoadTimeoutSeconds ?? settings.GetSetting("CommsScreenLoadTimeoutSeconds");
    public long InboxLatestMessagesFreshnessIntervalInSec { get; } =
        document?.InboxLatestMessagesFreshnessIntervalInSec
        ?? settings.GetSetting("InboxLatestMessagesFreshnessIntervalInSec");
    /// <summary>
    /// Null until a document comes, since no setting can stand in for words that change with the
    /// days.
    /// </summary>
    public IReadOnlyDictionary<string, WotdModel>? WordOfTheDay { get; } = document?.WordOfTheDay;
    public IReadOnlyDictionary<string, List<string>>? AllowedPopupKeys { get; } = document?.AllowedPopupKeys;

    /// <summary>
    /// This and the nullable numbers that follow have no setting behind them. Null says that the
    /// document hasn't come or gives no value, which keeps it apart from a real 0.
    /// </summary>
    public float? FrameRateLimiterMultiplier { get; } = document?.FrameRateLimiterMultiplier;
    public int? SendFpsToBackendForHighFrameRatesSeconds { get; } = document?.SendFpsToBackendForHighFrameRatesSeconds;
    public int? SendFpsToBackendForLowFrameRatesSeconds { get; } = document?.SendFpsToBackendForLowFrameRatesSeconds;
    public int? SendFpsToBackendMaxDeltaSeconds { get; } = document?.SendFpsToBackendMaxDeltaSeconds;
    public int? InAppPurchaseStoreInitTimeoutSeconds { get; } = document?.InAppPurchaseStoreInitTimeoutSeconds;
    public int? TrackBatchNormalPriorityMaxQueuedJobs { get; } = document?.TrackBatchNormalPriorityMaxQueuedJobs;
    public int? TrackBatchNormalPriorityMaxBatchSize { get; } = document?.TrackBatchNormalPriorityMaxBatchSize;
    public int? TrackBatchHighPriorityMaxQueuedJobs { get; } = document?.TrackBatchHighPriorityMaxQueuedJobs;
    public int? TrackBatchHighPriorityMaxBatchSize { get; } = document?.TrackBatchHighPriorityMaxBatchSize;
    public int? ActiveCheckTimeoutSeconds { get; } = document?.ActiveCheckTimeoutSeconds;
    public int? NetworkTimeoutSeconds { get; } = document?.NetworkTimeoutSeconds;
    public int? ServiceTimeoutSeconds { get; } = document?.ServiceTimeoutSeconds;
    public int? ServiceTimeoutRetries { get; } = document?.ServiceTimeoutRetries;
    public int? NetworkMaxInternalErrorRetries { get; } = document?.NetworkMaxInternalErrorRetries;
    /// <summary>
    /// Unlike its nullable neighbours, this becomes 0 when there is no value, so absence and a
    /// stated 0 look alike.
    /// </summary>
    public int MetricFireBatchIntervalSeconds { get; } = document?.MetricFireBatchIntervalSeconds ?? 0;
    public IReadOnlyList<NetworkCallConfigOverride>? NetworkCallOverrides { get; } = document?.NetworkCallOverrides;
    /// <summary>
    /// ConfigManager copies this to the local storage whenever it applies a document. One without
    /// the value therefore sets the throttle to 0 and doesn't keep the earlier number.
    /// </summary>
    public int LocalStorageSaveThrottleMillis { get; } = document?.LocalStorageSaveThrottleMillis ?? 0;
    /// <summary>
    /// Falls back to an empty list, as the sample rates do, so both can be walked through without a
    /// test for null.
    /// </summary>
    public IReadOnlyList<string> QLoggerConfig { get; } = document?.QLoggerConfig ?? [];
    public IReadOnlyList<SampleRateOverride> QLoggerSampleRates { get; } = document?.QLoggerSampleRates ?? [];
    /// <summary>
    /// Null means that no minimum is known. A reader has to test for it, since a comparison such as
    /// &lt; with null is false in C#.
    /// </summary>
    public float? ClientMinVersion { get; } = document?.ClientMinVersion;
    /// <summary>
    /// From here on, the settings serve as the fallback again, so these values are usable before
    /// the first document.
    /// </summary>
    public bool HotReloadEnabled { get; } = document?.HotReloadEnabled ?? settings.GetSetting("HotReloadEnabled");
    public bool UseOptimizationServiceEXVO { get; } =
        document?.UseOptimizationServiceEXVO ?? settings.GetSetting("UseOptimizationServiceEXVO");
    public long OptimizationWarmLaunchFetchStalenessInterval { get; } =
        document?.OptimizationWarmLaunchFetchStalenessInterval
        ?? settings.GetSetting("OptimizationWarmLaunchFetchStalenessInterval");

    // Written with commas, and blanks as one likes.
    private static string[] ListOf(ProtoSetting? setting) => ((string?)setting)?.Replace(" ", "").Split(',') ?? [];

    /// <summary>
    /// The test for null comes first because a missing setting should give no ids, and so parsing
    /// is left to settings that exist.
    /// </summary>
    private static HqxId[] IdsOf(ProtoSetting? setting) => setting is null ? [] : setting.ParseHqxIdArray();
}
