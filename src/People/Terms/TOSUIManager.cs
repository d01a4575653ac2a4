/*
 * Decides whether the terms or the age dialog must come up and shows them one after the other. The
 * popup entry holds if either is due; ShowDialogs then checks each again. Acceptance is judged
 * from the user data, with _accepting bridging the time until fresh data arrives.
 */
namespace Lexaloo.People;

/// <summary>Has players accept new terms before they play on, and then asks for their age where that is needed.</summary>
public sealed class TOSUIManager : InjectableBase, IPopupSource
{
    private readonly DialogManager _dialogs;
    private readonly UserManager _users;
    private readonly IUserService _userService;
    private readonly AgeGateManager _ageGate;
    private readonly IReadOnlyObservable<bool> _isOnline;
    /// <summary>
    /// Id of the terms whose acceptance is under way, else null. IsTosAccepted counts them as
    /// accepted meanwhile.
    /// </summary>
    private int? _accepting;

    public TOSUIManager(
        DialogManager dialogs,
        UserManager users,
        IUserService userService,
        AgeGateManager ageGate,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_dialogs, _users, _userService, _ageGate, _isOnline) = (dialogs, users, userService, ageGate, isOnline);
        Init(dialogs, users, ageGate);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "TOS",
                async () => await CanShowDialog() || await _ageGate.ShouldShowAgeGateAsync(),
                () => ShowDialogs().DoNotAwait(Log<TOSUIManager>.Instance)
            ),
        ];

    /// <summary>Also while nobody knows yet which terms hold, and while the answer is on its way.</summary>
    public bool IsTosAccepted =>
        _users.CurrentUser?.UserData is not { CurrentEulaId: { } current } data
        || _accepting == current
        || data.AcceptedEula?.ContainsKey($"{current}") == true;

    /// <summary>
    /// Waits for the user first, because without user data IsTosAccepted would say yes. Offline it
    /// gives false.
    /// </summary>
    public async Task<bool> CanShowDialog()
    {
        await _users.WhenCurrentUser;
        return _isOnline.Value && !IsTosAccepted;
    }

    public DialogController? ShowDialog()
    {
        TOSTaxonomy.TrackTosView();
        return _dialogs.SpawnDialogWithData<TosViewModel>();
    }

    /// <summary>If that doesn't arrive, the player is asked again.</summary>
    public async Task AcceptTos()
    {
        // Kept until the forced fetch ends, so the terms don't seem open between the server's
        // answer and the new data. If either call throws, it is cleared all the same and the
        // acceptance isn't counted.
        _accepting = _users.CurrentUser?.UserData?.CurrentEulaId;
        try
        {
            await _userService.AcceptEula();
            await _users.FetchUserData("accept_tos", UserDataFieldSet.Eula, force: true);
        }
        finally
        {
            _accepting = null;
        }
        TOSTaxonomy.TrackAcceptButtonClicked();
    }

    private async Task ShowDialogs()
    {
        if (await CanShowDialog())
            await ShowDialog().UntilClosed();
        // Asked only after the terms are closed, so the two dialogs don't overlap, and also when
        // just the age was due.
        if (await _ageGate.ShouldShowAgeGateAsync())
            _ageGate.ShowAgeGateDialogFlowIfNeeded();
    }
}
