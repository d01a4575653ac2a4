/*
 * Changes the address through the kit's login flows without asking the player twice for what he
 * has typed. AddEmailAsync and UpdateEmailAsync both go through SetEmail, which keeps the address
 * in _pendingEmail while the flow runs. When the flow asks for an address by an event, Answer
 * submits the kept one. IrvoPostAuthUIManager reads the same state through
 * IsAddOrUpdateEmailPending, to tell the code prompt of a change from others.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

/// <summary>Adds an e-mail address to the account of the player who is logged in, changes it, or has it confirmed.</summary>
public sealed class IrvoPostAuthManager : InjectableBase
{
    private readonly AuthenticationFlowBase _authFlow;
    private readonly AccountStoreBase _accounts;
    private readonly ExvoManager _experiments;
    private readonly IUserService _userService;

    /// <summary>Typed before the kit asks for it.</summary>
    private string? _pendingEmail;

    public IrvoPostAuthManager(
        AuthenticationFlowBase authFlow,
        AccountStoreBase accounts,
        ExvoManager experiments,
        IUserService userService
    )
    {
        _authFlow = authFlow;
        _accounts = accounts;
        _experiments = experiments;
        _userService = userService;
        Init(experiments);
    }

    public bool IsVerifyEmailExvoEnabled => IsEnabled("verify_email_enabled");

    /// <summary>While it is so, the screens of the login leave the kit's questions alone.</summary>
    public bool IsAddOrUpdateEmailPending => _pendingEmail != null;

    /// <summary>
    /// Null when there is no last used account; the tests below then give false.
    /// </summary>
    public UserAccount? IrvoUserAccount => _accounts.GetLastUsedAccount()?.UserAccount;

    public bool HasIrvoEmail => IrvoUserAccount is { Email.Id: { Length: > 0 } };

    public bool IsIrvoEmailVerified => IrvoUserAccount is { Email.Verified: true };

    public bool DoesAccountHavePassword => IrvoUserAccount is { Password.Connected: true };

    public Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> AddEmailAsync(string newEmail) =>
        SetEmail(newEmail, () => _authFlow.Attach(AuthenticationMethod.BriskoEmailUnverified));

    public Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> UpdateEmailAsync(string newEmail) =>
        SetEmail(newEmail, _authFlow.UpdateEmail);

    /// <summary>Ends when the player has confirmed the address that he has.</summary>
    public Task<Result<AccountDetails, VerifyErrorInfo>> SendVerificationEmailAsync() => _authFlow.VerifyAccount();

    /// <summary>Whether the address also belongs to players of the maker's other games, who would lose it.</summary>
    public async Task<bool> DoesAccountHaveMultipleBriskoGameAccountsAsync()
    {
        if (_accounts.GetLastUsedAccount() is not { } account)
            return false;
        var others = await _userService.GetGameAccounts(account.GameAccount.PlayerId);
        // One entry is enough: a count of 1 gives true, 0 gives false. A failed request gives
        // false too, so false doesn't prove that there are none.
        return others is { IsSuccessful: true, ResponseValue.Data.Count: > 0 };
    }

    /// <summary>
    /// Both events bring a login flow that waits for an address, so they share one answer.
    /// </summary>
    protected override void InitializeInternal()
    {
        Events.Add<PostAuthPromptEmailChangeEvent>(prompt => Answer(prompt.LoginFlow));
        Events.Add<PromptEmailLoginEvent>(prompt => Answer(prompt.LoginFlow));
    }

    private bool IsEnabled(string variable) => _experiments.IsOn(ExvoOptimizations.IrvoPostAuth, variable);

    private async Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>> SetEmail(
        string newEmail,
        Func<Task<Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>>> operation
    )
    {
        // There is one _pendingEmail, so one change can run at a time. A second call gets the
        // Preconditions error and leaves the address of the first as it is.
        if (IsAddOrUpdateEmailPending)
        {
            Log<IrvoPostAuthManager>.Warn("An e-mail address is being added or updated already.");
            return Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(
                new LoginErrorInfo(LoginError.Preconditions)
            );
        }
        // Must be set before the operation starts, because the prompt can come while it runs, and
        // Answer does nothing when no address is pending.
        _pendingEmail = newEmail;
        try
        {
            // The await inside the try keeps the address until the flow has ended. Returning the
            // task itself would run the finally block at once and clear it too early.
            var result = await operation();
            if (result.IsSuccessful)
                GameEventBus.Instance.Dispatch(IrvoAccountUpdatedEvent.Instance);
            return result;
        }
        finally
        {
            // Also reached when the operation throws; otherwise each later change would be refused
            // as already running.
            _pendingEmail = null;
        }
    }

    private void Answer(BriskoAccountLoginFlow flow)
    {
        // The pattern takes its own copy, so Submit still has the address if SetEmail clears the
        // field meanwhile. With nothing pending, the prompt is left to the screens of the login.
        if (_pendingEmail is { } email)
            Submit().DoNotAwait(Log<IrvoPostAuthManager>.Instance);

        async Task Submit()
        {
            var result = await flow.SubmitIdentifier(email);
            if (!result.IsSuccessful)
                flow.Fail(result.ErrorInfo);
        }
    }
}
