/*
 * Brings the offer to the popup queue, carousel, friends list, store and deep links, and leads the
 * player through login and prize. IncentivizedFBConnectManager supplies the rules and the date of
 * the last prize, while the saved model here holds the move count and the last showing. Each way
 * in ends at ConnectToFacebook, which logs in, picks the reward or no-reward dialog and refreshes
 * the cards. The coins are granted only when the reward dialog's button is pressed. Events of
 * moves and experiments keep the count and the cards current.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Lexaloo.Common.Time;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Offers coins for connecting a social network, and gives them.</summary>
public sealed class IncentivizedFBConnectUIManager
    : InjectableBaseWithModel<IncentivizedFBConnectUIModel>,
        IPopupSource,
        IDeepLinkHandler,
        IFeatureCarouselFeature,
        IFriendsFeature,
        IStoreFeature,
        IIncentivizedFBConnectUIManager,
        IEventSubscriber<PostHqxMovesEvent>,
        IEventSubscriber<ExvoExperimentsFetchedEvent>
{
    private const string AboutFriends = "fb_connect_friends";
    private const string RewardPackageId = "lxo_incentivized_fb_connect";

    private static readonly StoreSectionPackagesModel StoreSection = new(
        StoreSectionType.IncentivizedFBLogin,
        [new StorePackageSectionModel("IncentivizedFbLogin", StorePackageSectionType.Default)]
    );

    private readonly DialogManager _dialogs;
    private readonly EconomyManager _economy;
    private readonly IncentivizedFBConnectManager _offer;
    private readonly LoginManager _login;
    private readonly GamesManager _games;

    public IncentivizedFBConnectUIManager(
        DialogManager dialogs,
        EconomyManager economy,
        IncentivizedFBConnectManager offer,
        LoginManager login,
        GamesManager games,
        DeepLinkManager links
    )
    {
        (_dialogs, _economy, _offer, _login, _games) = (dialogs, economy, offer, login, games);
        // From here on a link can reach ExecuteDeepLink, which shows the dialog without the checks
        // of ShouldShowDialog.
        links.RegisterDeepLinkHandler(DeepLinkHandler.IncentivizedFBConnectUIManager, this);
        Init(dialogs, economy, offer, login, games);
    }

    public IEnumerable<PopupConfig> Popups => [new("IncentivizedFbConnect", ShouldShowDialog, ShowDialog)];

    public FeatureCarouselSection SectionName => FeatureCarouselSection.IncentivizedFbConnect;

    public int CardCount => _offer.CanLogin ? 1 : 0;

    /// <summary>
    /// Needs both an open offer and the store switch in the rules; else the store gets no section.
    /// </summary>
    public IEnumerable<StoreSectionPackagesModel> StoreSections =>
        _offer is { CanLogin: true, IsStoreSurface: true } ? [StoreSection] : [];

    public int CoinCount => _offer.CoinAmount;

    public string WidgetSubtitleKey => _offer.IsAboutFriends ? AboutFriends : "fb_connect_body";

    public string SectionId => FriendsSections.FacebookConnect;

    /// <summary>Friends can be found there also when nothing is given for that.</summary>
    public IReadOnlyList<object> Items =>
        _login is { HasFacebook: true, IsLoggedInToFacebook: false }
            ? [_offer.IsEnabled ? WidgetSubtitleKey : AboutFriends]
            : [];

    /// <summary>
    /// Asks IsEnabled and not CanLogin, because it is read after a successful login, when CanLogin
    /// is false. The comparison is strict: with a cap of 86400 seconds and a prize taken at 1000,
    /// the next can be claimed from 87401.
    /// </summary>
    private bool IsClaimable =>
        _offer.IsEnabled && TimeUtils.ServerUnix() - _offer.DateLastAcceptedOffer > _offer.ClaimCapSeconds;

    /// <summary>
    /// The offer must be open and the cooldown over before the move count matters at all.
    /// </summary>
    public bool ShouldShowDialog()
    {
        if (!_offer.CanLogin || !TimeUtils.IsLongAgo(Model.LastShown, _offer.PromptCooldown, TimeUtils.ServerUnix()))
            return false;
        var (moves, rate) = (Model.GameMoveCount, _offer.PromptRate);
        // With a rate of [3, 10, 25] the dialog may come at 0, 3, 10, 25, 50, 75 moves and so on:
        // at 50, (50 - 25) % 25 is 0. An empty rate leaves only 0 moves. Asking that the last
        // number be above 0 also keeps the remainder from dividing by zero.
        return moves == 0
            || rate.Contains(moves)
            || rate is [.., > 0 and var last] && moves > last && (moves - last) % last == 0;
    }

    public void ShowDialog()
    {
        // Saved before the dialog opens, so the cooldown runs whatever the player answers, and
        // also after a deep link.
        Model.LastShown = TimeUtils.ServerUnix();
        Save();
        Show(
            "IncentivizedFBConnectDialog",
            () => Run(ConnectToFacebook()),
            IncentivizedFBConnectTaxonomy.TrackPopupDeclined
        );
        IncentivizedFBConnectTaxonomy.TrackView("pop_up");
    }

    public void ConnectFrom(string surfacingPoint)
    {
        IncentivizedFBConnectTaxonomy.TrackClick(surfacingPoint);
        Run(ConnectToFacebook());
    }

    /// <returns>Whether the player is connected now.</returns>
    public async Task<bool> ConnectToFacebook()
    {
        // The result is counted before any dialog, for success and failure alike. The returned
        // value speaks of the login only: the prize is still to be accepted when this ends.
        var login = await _login.LoginToFacebook().WrapWithLoadingPage(_dialogs);
        IncentivizedFBConnectTaxonomy.TrackSuccess(login.IsSuccessful);
        if (!login.IsSuccessful)
        {
            await HandleFacebookLoginError(login.ErrorInfo.Error);
            return false;
        }
        GameEventBus.Instance.Dispatch(new IncentivizedFBLoginEvent());
        if (IsClaimable)
            Show("IncentivizedFBConnectRewardDialog", () => Run(AcceptIncentivizedOffer()));
        else
            Show("IncentivizedFBConnectNoRewardDialog");
        // The login has made CanLogin false, so the offer must vanish from the places that show
        // it.
        UpdateCards();
        return true;
    }

    /// <summary>Ends when the player knows that the network belongs to somebody else's games. Other errors say nothing.</summary>
    public Task HandleFacebookLoginError(Either<AttachConflict, LoginErrorInfo> error) =>
        error.Match(
            _ =>
                Show("SettingsFBAlreadyAttachedDialog", static () =>
                    SettingsLogoutButtonCellViewModel.LogOut()
                )?.WhenClosed
                ?? Task.CompletedTask,
            static _ => Task.CompletedTask
        );

    /// <summary>
    /// The disconnection starts only from the dialog's primary button. Closing it otherwise changes
    /// nothing.
    /// </summary>
    public void ShowSettingsDisconnectDialog(Action? whenDisconnected = null) => Show("SettingsFBConnectDialog", () =>
        {
            Run(Disconnect());
            IncentivizedFBConnectTaxonomy.TrackDisconnected();
            whenDisconnected?.Invoke();
        });

    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.ElsewhereIf(_offer.CanLogin);

    public Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        ShowDialog();
        return Task.CompletedTask;
    }

    public void OnEvent(PostHqxMovesEvent eventData)
    {
        // Counts only while the offer is enabled, and passes over answers without a move, moves in
        // unknown games and those that aren't the local player's valid moves against another
        // player. A player who is already connected is counted too, since IsEnabled doesn't look
        // at that.
        if (
            !_offer.IsEnabled
            || eventData.Response.Move is not { } move
            || _games.GetGame(move.GameId) is not { } game
            || !move.IsValidLocalPlayerPvpMove(game)
        )
            return;
        Model.GameMoveCount++;
        Save();
    }

    public void OnEvent(ExvoExperimentsFetchedEvent eventData)
    {
        // New rules can open or close the offer or change its texts, so only a fetch that includes
        // this experiment matters.
        if (eventData.ExperimentNames.Contains(ExvoOptimizations.IncentFBConnect.Name))
            UpdateCards();
    }

    /// <summary>
    /// Subscribes once the saved model is loaded, so that moves are added to the stored count.
    /// </summary>
    protected override void InitializeAfterHydrate()
    {
        Events.Add<PostHqxMovesEvent>(this);
        Events.Add<ExvoExperimentsFetchedEvent>(this);
    }

    /// <summary>
    /// Tells the carousel, store, account settings and games list separately, as each listens for
    /// its own event. Call it after the login state has changed, because the cards read that state.
    /// </summary>
    private static void UpdateCards()
    {
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
        GameEventBus.Instance.Dispatch(AccountSettingsUpdatedEvent.Instance);
        GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
    }

    /// <summary>
    /// Starts a task for callers that can't wait, such as button callbacks, and hands it the log.
    /// </summary>
    private static void Run(Task task) => task.DoNotAwait(Log<IncentivizedFBConnectUIManager>.Instance);

    private async Task Disconnect()
    {
        // Awaited first, since cards refreshed earlier would still find the player connected.
        await _login.DisconnectFromFacebook();
        UpdateCards();
    }

    // The prize counts as taken only when it came, now or earlier.
    private async Task AcceptIncentivizedOffer()
    {
        var answer = await _economy.GrantPackage(RewardPackageId, wish: new(RewardPackageId));
        // No failure means the coins came now, and Claimed that they came before. Both go on to
        // set the date; any other failure shows its verdict and leaves the date, so the prize
        // stays claimable.
        if (answer.Failure is not (null or GrantFailureReason.Claimed))
        {
            _dialogs.SpawnVerdictDialog(answer.Verdict);
            return;
        }
        // Starts the claim cap anew, also for an earlier claim, so the reward dialog isn't offered
        // again at the next login within the cap.
        _offer.DateLastAcceptedOffer = TimeUtils.ServerUnix();
        if (answer.Failure is not null)
            Show("IncentivizedFBConnectNoRewardDialog");
        else
            IncentivizedFBConnectTaxonomy.TrackRewardClaimed();
    }

    /// <summary>
    /// Gives each dialog the coin amount for its text. The result can be null, which
    /// HandleFacebookLoginError treats as already closed.
    /// </summary>
    private DialogController? Show(string dialog, Action? primary = null, Action? secondary = null) =>
        _dialogs.SpawnStandardDialog(dialog, primary, secondary, texts: [("coins", _offer.CoinAmount)]);
}
