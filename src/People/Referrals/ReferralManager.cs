/*
 * Moves the player between the states none, recipient and sender, and saves each change. A link
 * makes him a recipient and sets his count to zero; each own move that PostHqxMovesEvent reports
 * raises the count and calls Redeem. Redeem asks the service only when no moves are left, and the
 * answer AlreadyReceived ends the recipient state. Login makes a sender of a player without a
 * state if that experiment is on, and then tries Redeem too.
 */
namespace Lexaloo.People;

/// <summary>
/// Knows whether the player invites others or was invited. Who was invited plays some moves, and then both get a box.
/// </summary>
public sealed class ReferralManager : InjectableBaseWithModel<ReferralManagerModel>, IEventSubscriber<PostHqxMovesEvent>
{
    private readonly ReferralService _service;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly RemoteStorageFacade<RemoteStorageModel.Referral> _remote;
    /// <summary>
    /// Both a move and the login start Redeem, so this keeps a second request from going out while
    /// one is under way.
    /// </summary>
    private bool _isRedeeming;

    public ReferralManager(
        ReferralService service,
        RemoteStorageManager storage,
        ExvoManager experiments,
        UserManager users
    )
    {
        (_service, _experiments, _users) = (service, experiments, users);
        _remote = storage.Facade<RemoteStorageModel.Referral>();
        Init(storage, experiments, users);
    }

    public UserReferralState UserReferralState => Model.CurrentUserReferralState;

    public bool IsReferralSenderEnabled => IsOn(ExvoOptimizations.ReferralSenderV3);

    public bool IsReferralRecipientEnabled => IsOn(ExvoOptimizations.ReferralRecipientV3);

    /// <summary>Whether the friends tab tells of it.</summary>
    public bool IncludeInFeatureCarousel =>
        UserReferralState == UserReferralState.ReferralStateRecipient
        || UserReferralState == UserReferralState.ReferralStateSender && IsReferralSenderEnabled;

    /// <summary>Until both get their boxes.</summary>
    public int MovesLeft =>
        UserReferralState == UserReferralState.ReferralStateRecipient
            ? Math.Max(0, MovesThreshold - (int)_remote.Model.MovesCount.Value)
            : 0;

    /// <summary>
    /// Without the experiment or its variable this is 0, and then MovesLeft is 0 as well. With a
    /// threshold of 5 and 3 moves counted, MovesLeft is 2; with 7 counted it stays at 0.
    /// </summary>
    private int MovesThreshold =>
        _experiments
            .GetOptimization(ExvoOptimizations.ReferralRecipientV3)
            ?.GetOrDefaultVariable("moves_threshold_redemption", 0)
        ?? 0;

    /// <summary>The player has come by somebody's link.</summary>
    /// <param name="userAgent">The sender's app.</param>
    public void HandleReferralDeeplinkParameters(HqxId sender, string? userAgent)
    {
        (Model.SenderId, Model.SenderUserAgent) = (sender, userAgent);
        // Goes before the change of state, because that sends an event whose listeners may read
        // MovesLeft.
        _remote.Model.MovesCount.Value = 0;
        SetReferralState(UserReferralState.ReferralStateRecipient);
    }

    public void OnEvent(PostHqxMovesEvent eventData)
    {
        // Only a move with a positive id, made by the current player himself, counts; an
        // opponent's move in the same event stream is passed over.
        if (
            UserReferralState != UserReferralState.ReferralStateRecipient
            || eventData.Response.Move is not { Id: > 0 } move
            || move.UserId != _users.CurrentUserId
        )
            return;
        // Counted before Redeem runs, so the move that reaches the threshold also sends the
        // request: at a threshold of 5, the step from 4 to 5 does it.
        _remote.Model.MovesCount.Value++;
        GameEventBus.Instance.Dispatch(AccountSettingsUpdatedEvent.Instance);
        Redeem().DoNotAwait(Log<ReferralManager>.Instance);
    }

    protected override void InitializeAfterHydrate() => Events.Add<PostHqxMovesEvent>(this);

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        await _experiments.WhenNetworkDataAvailable;
        // Only the state none is replaced, so a recipient who is still playing his moves stays
        // one.
        if (
            IsReferralSenderEnabled
            && UserReferralState == UserReferralState.ReferralStateNone
            && _users.CurrentUser is { Type: CurrentUserType.Current }
        )
            SetReferralState(UserReferralState.ReferralStateSender);
        // Redeem reads the move count from remote storage, so the first fetch has to be over.
        await _remote.WhenFirstFetchComplete;
        await Redeem();
    }

    /// <summary>What fails is asked again after the next move, and at the next start.</summary>
    private async Task Redeem()
    {
        if (
            _isRedeeming
            || !IsReferralRecipientEnabled
            || UserReferralState != UserReferralState.ReferralStateRecipient
            || MovesLeft > 0
        )
            return;
        _isRedeeming = true;
        try
        {
            // Remembered across the await, so that an answer for one account can't change the
            // state of another that has logged in meanwhile.
            var player = _users.CurrentUserId;
            var answer = await _service.ProcessReferral(Model.SenderUserAgent, Model.SenderId);
            // Any other answer leaves the player a recipient with his count intact, which is what
            // lets a later call ask again.
            if (
                answer is { IsSuccessful: true, ResponseValue.Value: ProcessReferralResponse.AlreadyReceived }
                && player == _users.CurrentUserId
            )
                SetReferralState(
                    IsReferralSenderEnabled
                        ? UserReferralState.ReferralStateSender
                        : UserReferralState.ReferralStateNone
                );
        }
        finally
        {
            // Reset on failure too; otherwise one exception would block redeeming for as long as
            // this manager lives.
            _isRedeeming = false;
        }
    }

    private void SetReferralState(UserReferralState state)
    {
        Model.CurrentUserReferralState = state;
        Save();
        GameEventBus.Instance.Dispatch(AccountSettingsUpdatedEvent.Instance);
    }

    private bool IsOn(ExvoOptimization experiment) => _experiments.IsOn(experiment, "master_on");
}
