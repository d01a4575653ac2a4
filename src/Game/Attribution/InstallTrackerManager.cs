/*
 * Turns game events, purchases, logins and deep links into named events for AppsFlyer and
 * Firebase. The events pass through UATrackerManager, which holds them back until tracking is
 * enabled; Start enables it once the current user is known and an age gate, if one is due, has
 * been passed. Running totals and flags live in the stored Model, so that progress towards
 * thresholds outlasts a restart. Handlers therefore change the Model and save it before they tell
 * of a threshold.
 */
using Brisko.Authentication;
using Brisko.Core.Platform;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.Payments.IAP;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Tells those who bring players how far these come. The player must be old enough first.</summary>
public sealed class InstallTrackerManager
    : InjectableBaseWithModel<InstallTrackerStorageModel>,
        IDeepLinkHelper,
        IEventSubscriber<MoveSendSuccessfulEvent>,
        IEventSubscriber<SessionEstablishedEvent>,
        IEventSubscriber<CoinBalanceUpdatedEvent>,
        IEventSubscriber<OnRewardedAdDisplayedEvent>,
        IEventSubscriber<OnInterstitialAdDisplayedEvent>,
        IEventSubscriber<AdRevenueEvent>,
        IEventSubscriber<CurrentUserHqxDataLoadedEvent>
{
    private const string AppsFlyerLink = "appsflyer_link";
    private const int EarlyReactThresholdDays = 7;
    private const int SteadyAsItGoesAchievementId = 18;

    /// <summary>
    /// The numbers become part of event names, such as "Coins_Out_10", so a changed threshold is
    /// also a new event for the receiver.
    /// </summary>
    private static readonly int[] CoinsSpentThresholds = [10, 20];
    private static readonly int[] PvpMovesThresholds = [25, 50];
    private static readonly int[] RewardedAdThresholds = [20, 30, 40, 80];
    private static readonly int[] InterstitialAdThresholds = [50, 75, 100, 200];

    /// <summary>In cents.</summary>
    private static readonly int[] AdRevenueThresholds = [25, 50];
    /// <summary>
    /// Shared by the events without data, so nobody may add to it. TrackAppsFlyerEvent copies it
    /// before adding its own pairs.
    /// </summary>
    private static readonly Dictionary<string, string?> Nothing = [];

    private readonly LoginManager _login;
    private readonly UserManager _users;
    private readonly UATrackerManager _tracker;
    private readonly FirebaseAnalyticsManager _analytics;
    private readonly AuthenticationFlowBase _authFlow;
    private readonly InAppPurchaserBase _purchaser;
    private readonly GamesManager _games;
    private readonly IAgeGateManager? _ageGate;
    private readonly IUserService _userService;
    private readonly DeviceInfoBase _device;

    /// <param name="ageGate">None where nobody asks for the age.</param>
    public InstallTrackerManager(
        LoginManager login,
        UserManager users,
        UATrackerManager tracker,
        FirebaseAnalyticsManager analytics,
        AuthenticationFlowBase authFlow,
        InAppPurchaserBase purchaser,
        GamesManager games,
        DeepLinkManager links,
        IAgeGateManager? ageGate,
        IUserService userService,
        DeviceInfoBase device
    )
    {
        (_userService, _device) = (userService, device);
        (_login, _users, _tracker, _analytics, _games) = (login, users, tracker, analytics, games);
        (_authFlow, _purchaser, _ageGate) = (authFlow, purchaser, ageGate);
        links.RegisterDeepLinkHelper(this);
        Init(login, users);
    }

    public void DailyGoalCompleted() => TrackBoth("DailyGoal_Completed", Nothing);

    public void WordSearchGameCompleted() => TrackAppsFlyerEvent("word_search_complete", Nothing);

    public void CrosswordsPuzzleCompleted() => TrackAppsFlyerEvent("crosswords_complete", Nothing);

    /// <param name="index">Of the tier; from 1 to 7.</param>
    public void InstallTrackAchievementCompletion(int achievementId, int index)
    {
        // Other achievements and tiers outside the range are passed over silently. Tier 3 gives
        // "SteadyAsItGoes_3", which goes to Firebase alone.
        if (achievementId == SteadyAsItGoesAchievementId && index is >= 1 and <= 7)
            TrackFirebaseEvent($"SteadyAsItGoes_{index}", Nothing);
    }

    public void OnEvent(MoveSendSuccessfulEvent eventData)
    {
        TrackBoth(
            "MovesPlayed",
            new Dictionary<string, string?>
            {
                ["clientDeviceTs"] = eventData.Move.CreatedAt,
                ["moveType"] = eventData.Move.MoveType,
                ["gameType"] = eventData.Game.CreateType,
                ["matchID"] = $"{eventData.Game.Id}",
            }
        );
        // At exactly 25 or 50 a second event, such as "PVPMoves_25", follows the one for the move
        // itself.
        var moves = _games.NumLifetimePvpMovesMadeByLocalPlayer;
        if (PvpMovesThresholds.Contains(moves))
            TrackBoth($"PVPMoves_{moves}", Nothing);
    }

    public void OnEvent(SessionEstablishedEvent eventData)
    {
        if (_authFlow.Account is { IsAnonymous: true })
            TrackAppsFlyerEvent("AnonID_created", Nothing);
    }

    public void OnEvent(CoinBalanceUpdatedEvent eventData)
    {
        // Only a fall of the balance is spending: 100 to 85 gives 15. A rise gives a negative
        // number and is left out, so coins gained don't lower the total.
        var spent = eventData.OldBalance - eventData.NewBalance;
        if (spent <= 0)
            return;
        // The old total is kept because one purchase can jump over thresholds. With 8 spent before
        // and 15 now, the total is 23, and both 10 and 20 are told. The next purchase starts from
        // 23, so neither is told again.
        var before = Model.TrackedCoinsSpent;
        Model.TrackedCoinsSpent += spent;
        Save();
        foreach (var threshold in CoinsSpentThresholds)
            if (before < threshold && Model.TrackedCoinsSpent >= threshold)
                TrackBoth($"Coins_Out_{threshold}", Nothing);
    }

    public void OnEvent(OnRewardedAdDisplayedEvent eventData)
    {
        // Counts this ad too, so the 20th gives "W2E_Imp_Viewed_20". The count grows by one, so it
        // can't jump over a threshold, and comparing for equality is enough.
        var seen = ++Model.TrackedRewardedAdImpressions;
        Save();
        if (RewardedAdThresholds.Contains(seen))
            TrackBoth($"W2E_Imp_Viewed_{seen}", Nothing);
    }

    public void OnEvent(OnInterstitialAdDisplayedEvent eventData)
    {
        // A count of its own, apart from rewarded ads; the 50th gives "INT_Imp_view_50".
        var seen = ++Model.TrackedInterstitialAdImpressions;
        Save();
        if (InterstitialAdThresholds.Contains(seen))
            TrackBoth($"INT_Imp_view_{seen}", Nothing);
    }

    public void OnEvent(AdRevenueEvent eventData)
    {
        // The thresholds are in cents but the total is not, hence the division by 100. Going from
        // 0.24 to 0.26 passes 0.25 and tells "AdRev_Generated_25cents"; from 0.26 on, that one
        // stays silent.
        var before = Model.TrackedAdRevenue;
        Model.TrackedAdRevenue += (float)eventData.Revenue;
        Save();
        foreach (var cents in AdRevenueThresholds)
            if (before < cents / 100f && Model.TrackedAdRevenue >= cents / 100f)
                TrackBoth($"AdRev_Generated_{cents}cents", Nothing);
        // Each single revenue is passed on as well, whether or not a threshold was passed.
        _tracker.WhenEnabled(sdk => sdk.SendAdRevenue(eventData.Network, eventData.Revenue, eventData.Currency));
    }

    public void OnEvent(CurrentUserHqxDataLoadedEvent eventData)
    {
        if (eventData.Response.AppsflyerData is { } told)
            TellDevice(told).DoNotAwait(Log<InstallTrackerManager>.Instance);
    }

    /// <summary>The player has come back by an advertisement.</summary>
    public Task PostProcessDeepLink(DeepLinkParameters parameters)
    {
        // The link must allow tracking, its phylum must begin with the AppsFlyer prefix, and the
        // user must have a time of reactivation. Comparing with "!= true" makes a missing phylum
        // fail like a wrong one.
        if (
            parameters.LxNoTracking == true
            || parameters.LxPhylum?.StartsWith(AppsFlyerLink, StringComparison.Ordinal) != true
            || _users.CurrentUser?.ReactivatedTimestamp is not { } reactivated
        )
            return Task.CompletedTask;
        var days = (TimeUtils.ServerUnix() - reactivated) / TimeUtils.DayInSeconds;
        // Fewer than 7 days send nothing. The first arm that fits wins, so they run from the
        // largest down: 7 and 14 days give "Reacts_7to14D", 15 and 29 give "Reacts_15to30D", and
        // 30 gives "Reacts_over30D".
        if (days >= EarlyReactThresholdDays)
            TrackAppsFlyerEvent(
                days switch
                {
                    > 29 => "Reacts_over30D",
                    > 14 => "Reacts_15to30D",
                    _ => "Reacts_7to14D",
                },
                new Dictionary<string, string?> { ["campaign"] = parameters.LxClass }
            );
        return Task.CompletedTask;
    }

    /// <summary>
    /// Subscribing waits for hydration because the handlers read and write the stored Model.
    /// </summary>
    protected override void InitializeAfterHydrate()
    {
        Events.Add<MoveSendSuccessfulEvent>(this);
        Events.Add<SessionEstablishedEvent>(this);
        Events.Add<CoinBalanceUpdatedEvent>(this);
        Events.Add<OnRewardedAdDisplayedEvent>(this);
        Events.Add<OnInterstitialAdDisplayedEvent>(this);
        Events.Add<AdRevenueEvent>(this);
        Events.Add<CurrentUserHqxDataLoadedEvent>(this);
        Events.Add<WarmLaunchedEvent>(TrackAppOpen);
        // Must be taken off again in DeInitializeBeforeModelReset, or a later initialization would
        // have each purchase told twice.
        _purchaser.PurchaseCompleted += PurchaseMade;
        // Not awaited, since the age gate may hold it up for long. The opening reported below can
        // come before tracking is enabled; it then waits in UATrackerManager.
        Start().DoNotAwait(Log<InstallTrackerManager>.Instance);
        TrackAppOpen();
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _purchaser.PurchaseCompleted -= PurchaseMade;
        // Also resets the enabled flag, so events told after this wait until Start has enabled
        // tracking anew.
        _tracker.DisableTracking();
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        // Registration and first login are told once for each stored Model. The customer id below
        // is set at each login, because UATrackerManager clears it at logout.
        if (!Model.WasUserLoggedIn)
        {
            const string method = "HQX";
            TrackAppsFlyerEvent(
                "af_complete_registration",
                new Dictionary<string, string?> { ["af_registration_method"] = method }
            );
            TrackFirebaseEvent("Login", new Dictionary<string, string?> { ["method"] = method });
        }
        Model.WasUserLoggedIn = true;
        _tracker.SetCustomerUserId($"{_users.CurrentUser?.BriskoAccountId}");
        Save();
    }

    private async Task Start()
    {
        // Without a gate, or when it needn't be shown, tracking starts as soon as the user is
        // known. If a wait here fails, EnableTracking isn't reached and the events stay held back.
        await _users.WhenCurrentUser;
        if (_ageGate is not null && await _ageGate.ShouldShowAgeGateAsync())
            await _ageGate.HasPassedAgeGate;
        _tracker.EnableTracking();
    }

    private void TrackAppOpen()
    {
        TrackFirebaseEvent("app_open", Nothing);
        // The account must be more than a week old; at exactly one week it is still too early.
        // When the user isn't known yet, the flag stays unset, so a later opening tries again.
        if (
            Model.HasTrackedD7Retention
            || _users.CurrentUser?.CreatedAtTimestamp is not { } created
            || TimeUtils.ServerUnix() - created <= TimeUtils.WeekInSeconds
        )
            return;
        TrackAppsFlyerEvent("D7_Retained_User", Nothing);
        Model.HasTrackedD7Retention = true;
        Save();
    }

    private void PurchaseMade(object? sender, PurchaseCompleteEventArgs purchase)
    {
        // Without the item there is neither price nor currency, so an error is logged instead of
        // an incomplete event. The invariant format keeps the decimal point in 4.99 whatever the
        // device's language.
        if (purchase.PurchaseRequestInfo?.PurchasableItem is { } item)
            TrackFirebaseEvent(
                "purchase",
                new Dictionary<string, string?>
                {
                    ["currency"] = item.Currency,
                    ["transaction_id"] = purchase.TransactionId,
                    ["value"] = FormattableString.Invariant($"{item.PriceAmount}"),
                }
            );
        else
            Log<InstallTrackerManager>.Error(
                "SocialEnginePayments - Unable to track purchase with UA due to missing information about the item purchased."
            );
    }

    private void TrackBoth(string eventName, IReadOnlyDictionary<string, string?> eventData)
    {
        TrackAppsFlyerEvent(eventName, eventData);
        TrackFirebaseEvent(eventName, eventData);
    }

    /// <summary>
    /// Goes through UATrackerManager although Firebase is the receiver, so that these events wait
    /// for the age gate too. WhenEnabled does nothing without the AppsFlyer library, and then
    /// Firebase isn't told either.
    /// </summary>
    private void TrackFirebaseEvent(string eventName, IReadOnlyDictionary<string, string?> eventData) =>
        _tracker.WhenEnabled(_ => _analytics.LogEvent(eventName, eventData));

    /// <summary>The back end knows by which id the library knows this device.</summary>
    private async Task TellDevice(AppsflyerDataResponse told)
    {
        // This waits until tracking is enabled, so the id doesn't leave the device before the age
        // gate is passed. Without the library there is no id and nothing to tell.
        if (await _tracker.GetAppsFlyerId() is not { } id)
            return;
        var data = new AppsflyerDataResponse { AppsflyerId = id, Os = _device.OperatingSystem };
        // Tuples compare by value. If the back end already has this id and system, the call is
        // spared.
        if ((told.AppsflyerId, told.Os) == (data.AppsflyerId, data.Os))
            return;
        var answer = await _userService.UpdateAppsflyerData(data);
        if (!answer.IsSuccessful)
            Log<InstallTrackerManager>.Error("Could not update appsflyer data: {0}", answer.ErrorInfo.Message);
    }

    private void TrackAppsFlyerEvent(string eventName, IReadOnlyDictionary<string, string?> eventData)
    {
        // The ids are read now and not when the event is finally sent, so a held event keeps the
        // player it was made for. "hqx" is added only while logged in, but "player_id" and "vrid"
        // go along even when null.
        var player = _authFlow.Account is { } account ? $"{account.GameAccount.PlayerId}" : null;
        List<KeyValuePair<string, string?>> all = [.. eventData];
        if (_login.IsLoggedIn.Value)
            all.Add(new("hqx", $"{_login.HqxId}"));
        all.Add(new("player_id", player));
        all.Add(new("vrid", player));
        _tracker.TrackAppsFlyerEvent(eventName, all);
    }
}
