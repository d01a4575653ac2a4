/*
 * Decides when to ask the player for desktop notices, asks by a dialog and fetches the promised
 * coins. Popups offers two questions, which both go through Ask and share the time of the last
 * one. A yes leads to Allow, which saves the promise, and on to KeepPromise, which has the package
 * granted and clears it; a promise still open is taken up again at the next login. Thanks come
 * either from the grant's answer or from a later JudgedLateEvent. The model holds the time, the
 * count of moves and the promise, the remote storage when coins were last asked for.
 */
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>
/// Asks players now and then whether the desktop may tell them something, and has coins for who says yes. Who did so
/// before, and wants less, is offered to hear only that it is his turn.
/// </summary>
public sealed class IncentivizedNotificationUIManager
    : InjectableBaseWithModel<IncentivizedNotificationModel>,
        IPopupSource,
        IEventSubscriber<JudgedLateEvent>,
        IEventSubscriber<PostHqxMovesEvent>
{
    private const string RewardPackageId = "lxo_incentivized_push_notifications_reward_1";

    private readonly BriskoPushNotification _permission;
    private readonly RemoteStorageFacade<RemoteStorageModel.IncentivizedNotification> _remote;
    private readonly DialogManager _dialogs;
    private readonly PopupManager _popups;
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly SettingsManager _settings;
    private readonly UserManager _users;
    private readonly LocalNotificationManager _reminders;
    private readonly NavigationManager _navigation;
    private readonly Func<ISoundSystem?> _sounds;

    public IncentivizedNotificationUIManager(
        BriskoPushNotification permission,
        RemoteStorageManager remoteStorage,
        DialogManager dialogs,
        PopupManager popups,
        EconomyManager economy,
        ExvoManager experiments,
        GamesManager games,
        SettingsManager settings,
        UserManager users,
        LocalNotificationManager reminders,
        NavigationManager navigation,
        Func<ISoundSystem?> sounds
    )
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.IncentivizedNotification>();
        (_permission, _dialogs, _popups, _economy) = (permission, dialogs, popups, economy);
        (_experiments, _games, _settings) = (experiments, games, settings);
        (_users, _reminders, _navigation, _sounds) = (users, reminders, navigation, sounds);
        Init(remoteStorage, dialogs, popups, economy, experiments, games, settings, users, reminders, navigation);
    }

    /// <summary>
    /// The second question needs LastShown above 0, so it comes only to who has been asked before.
    /// Both move that time on, so a no to one puts off the other as well.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new("IncentivizedPushNotifications", CanShowPopup, ShowPopup),
            new("YourTurnOnlyNotifications", () => CanAsk && Model.LastShown > 0 && HasRested, ShowYourTurnOnly),
        ];

    public int CoinAmount => Rules?.GetOrDefaultVariable("coin_amount", 0) ?? 0;

    /// <summary>Whether there are coins for a yes.</summary>
    public bool CanUserAcceptOffer =>
        Rules.IsOn("incent_enabled")
        && TimeUtils.ServerUnix()
            > _remote.Model.DateLastAcceptedOffer.Value + Rules.GetOrDefaultVariable("claim_cap_seconds", 0);

    private ExvoResult? Rules => _experiments.GetOptimization(ExvoOptimizations.IncentPnPostAuth);

    private bool CanAsk => _permission is { AreSupported: true, AreAllowed: false };

    /// <summary>Whoever has just said no isn't asked for something like it.</summary>
    private bool HasRested =>
        TimeUtils.IsLongAgo(
            Model.LastShown,
            Rules?.GetOrDefaultVariable("cooldown_seconds", 0) ?? 0,
            TimeUtils.ServerUnix()
        );

    private bool IsAtBoard => _navigation.CurrentRoute.Value?.RouteName == NavigationRoute.Gameboard;

    /// <summary>At some counts of moves, and then at each multiple of the last.</summary>
    public static bool IsDue(IReadOnlyList<int> rate, int count) =>
        rate.Contains(count) || rate is [.., not 0 and var last] && count > last && (count - last) % last == 0;

    public void OnEvent(JudgedLateEvent eventData)
    {
        // The wish that KeepPromise sends along carries the package's name; by it the verdict on
        // these coins is told from verdicts on other packages.
        if (eventData.Verdict == Verdict.Taken && eventData.Errand.Read<PackageWish>()?.Package == RewardPackageId)
            Thank();
    }

    public void OnEvent(PostHqxMovesEvent eventData)
    {
        if (
            eventData.Response.Move is not { } move
            || _games.GetGame(move.GameId) is not { } game
            || !move.IsValidLocalPlayerPvpMove(game)
        )
            return;
        // Only valid moves of this player in games against others get here. The count is what
        // CanShowPopup holds against the prompt rate.
        Model.GameMoveCount++;
        Save();
    }

    /// <summary>
    /// The handler writes to the model, so it is added only once the saved one has been read.
    /// </summary>
    protected override void InitializeAfterHydrate() => Events.Add<PostHqxMovesEvent>(this);

    protected override async Task DoLogin()
    {
        // Added before the first wait, so that a verdict which comes during the login isn't
        // missed.
        SessionEvents.Add<JudgedLateEvent>(this);
        // Whether he hears only of turns is read from the current user, so the count below has to
        // wait for him.
        await _users.WhenCurrentUser;
        IncentivizedNotificationTaxonomy.TrackPNEnabledSession(
            _permission.AreNotificationsEnabled,
            _users.HearsOnlyOfTurns
        );
        // The game may have ended before the coins came.
        if (_permission.AreAllowed)
            await KeepPromise();
    }

    /// <summary>
    /// With a prompt rate of [3, 10, 25] the question is due at 3, 10 and 25 moves, then at 50, 75
    /// and so on. Without a rate it never is.
    /// </summary>
    private bool CanShowPopup() =>
        CanAsk
        && Rules is { } rules
        && rules.IsOn()
        && IsDue(rules.GetJSONVariable<int[]>("prompt_rate") ?? [], Model.GameMoveCount)
        && HasRested;

    private ShownPopup ShowPopup()
    {
        // Settled once: the dialog, the counts and the promise must agree, even if the answer of
        // CanUserAcceptOffer changes while the dialog is open.
        var isWithReward = CanUserAcceptOffer;
        int? coins = isWithReward ? CoinAmount : null;
        IncentivizedNotificationTaxonomy.TrackSoftPrompt("viewed", coins);
        return Ask(
            isWithReward ? "NoticesForCoinsDialog" : "NoticesDialog",
            () =>
            {
                IncentivizedNotificationTaxonomy.TrackSoftPrompt("clicked", coins, "direct_prompt");
                Run(Allow(isWithReward));
            },
            () => IncentivizedNotificationTaxonomy.TrackSoftPrompt("dismiss", coins)
        );
    }

    private ShownPopup ShowYourTurnOnly()
    {
        IncentivizedNotificationTaxonomy.TrackYourTurnOnly("view", IsAtBoard);
        return Ask(
            "YourTurnOnlyDialog",
            () =>
            {
                IncentivizedNotificationTaxonomy.TrackYourTurnOnly("click", IsAtBoard);
                _settings.HearOnlyOfTurns();
                // Reminders already set would still come to somebody who has just asked for turns
                // only, so they go before the desktop is allowed to show something.
                _reminders.CancelAllLocalNotifications();
                Run(Allow(isWithReward: false));
            },
            () => IncentivizedNotificationTaxonomy.TrackYourTurnOnly("dismiss", IsAtBoard)
        );
    }

    /// <summary>Not over another popup, nor while a link leads somewhere.</summary>
    private ShownPopup Ask(string dialog, Action yes, Action no)
    {
        var last = Model.LastShown;
        // The time is set before the dialog is queued, so that the question isn't due again at
        // once. If the dialog is missed, the callback below puts the earlier time back.
        Save(static model => model.LastShown = TimeUtils.ServerUnix());
        DialogController? shown = null;
        // The queue calls this to make the dialog. The popup returned below carries what shown
        // holds by then, so a dialog made later wouldn't be in it.
        Queue(dialog, () => shown = _dialogs.SpawnStandardDialog(dialog, yes, no, texts: [("coins", CoinAmount)]));
        return new(shown, () => Save(model => model.LastShown = last));
    }

    private void Queue(string dialog, Func<DialogController?> show) =>
        _popups.QueueDynamicPopup(new PopupQueueData(dialog, show), immediate: true);

    /// <summary>The player has said yes: the desktop may tell him something from now on.</summary>
    private Task Allow(bool isWithReward)
    {
        _permission.AreAllowed = true;
        // With |= a later yes without coins doesn't wipe out a promise that is still open.
        Model.UserAcceptedDialogWithReward |= isWithReward;
        // Saved before the coins are asked for: if the game ends in between, DoLogin finds the
        // promise and keeps it.
        Save();
        return KeepPromise();
    }

    /// <summary>Once they are asked for, the coins come by themselves.</summary>
    private async Task KeepPromise()
    {
        if (!Model.UserAcceptedDialogWithReward)
            return;
        var answer = await _economy.GrantPackage(RewardPackageId, wish: new(RewardPackageId));
        // Cleared once there is an answer, whichever it is. If GrantPackage throws, this line
        // isn't reached and the promise stays for the next login.
        Model.UserAcceptedDialogWithReward = false;
        Save();
        // From here the time of claim_cap_seconds runs, until which CanUserAcceptOffer stays
        // false.
        _remote.Model.DateLastAcceptedOffer.Value = TimeUtils.ServerUnix();
        if (answer.IsSuccessful)
            Thank();
        else
            IncentivizedNotificationTaxonomy.TrackCongratulationsDialog(null);
    }

    private void Thank()
    {
        IncentivizedNotificationTaxonomy.TrackCongratulationsDialog(CoinAmount);
        Queue("NoticesThanksDialog", () =>
        {
            // The sound system is asked for only when the dialog is made, and there may be none.
            _sounds()?.OnAudioEvent("coins");
            return _dialogs.SpawnStandardDialog("NoticesThanksDialog", texts: [("coins", CoinAmount)]);
        });
    }

    private static void Run(Task task) => task.DoNotAwait(Log<IncentivizedNotificationUIManager>.Instance);
}
