/*
 * Takes a code of six digits, sends it through AuthCodeUIManager and shows what became of it. The
 * calls that send or resend only set the state to Pending; their results come back as events,
 * which lead to Resolved, ErrorReceived or Idle. Show is the one place that sets the state and the
 * error, and it announces the properties that hang on them. The digits on the screen come from the
 * input, or from the last wrong code while that is still to be seen. Closing the screen cancels
 * the flow of the code.
 */
using Brisko.Authentication;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

/// <summary>Takes the six digits from the player's e-mail. The last one sends them.</summary>
public sealed class LoginPromptAuthCodeViewModel
    : DialogViewModelBase,
        IBackButtonHandler,
        IUnfinished,
        IEventSubscriber<VerifyAuthCodeEvent>,
        IEventSubscriber<AuthCodeResentEvent>,
        IEventSubscriber<ResendCodeExhaustionResetEvent>
{
    private const int CodeLength = 6;
    private const float IncorrectTextDisplayTime = 2;

    /// <summary>
    /// Null when the screen is opened without a flow; Email is then empty.
    /// </summary>
    private BriskoAccountAuthCodeFlow? _authCodeFlow;
    private State _currentState;
    /// <summary>
    /// The running wait after a wrong code. It has to be stopped when the player types on, or it
    /// would wipe his new digits.
    /// </summary>
    private Routine? _reset;
    /// <summary>
    /// Digits of a refused code, shown in place of the input; empty when there are none to show.
    /// </summary>
    private string _wrongCode = "";

    /// <summary>
    /// Idle takes digits and requests, Pending waits for an event, Resolved has been accepted and
    /// can't be left, and ErrorReceived lasts until the next digit, the end of the wait or the
    /// close of a dialog.
    /// </summary>
    private enum State
    {
        Idle,
        Pending,
        Resolved,
        ErrorReceived,
    }

    [Set, RequireField]
    public TextInput Code { get; set; } = null!;

    /// <summary>One for each digit.</summary>
    [Set, RequireField]
    public Label[] Digits { get; set; } = [];

    /// <summary>Each lights the place of its digit while that comes next.</summary>
    [Set, RequireField]
    public SceneObject[] Marks { get; set; } = [];

    public string Email => _authCodeFlow?.Identifier ?? "";

    public LocKey TitleKey { get; private set; } = LocMain.CodeTitle;

    public LocKey BodyKey { get; private set; } = LocMain.CodeBody;

    public string LettersFolder => ModelRoot.Plenk.Get<AppInfo>().LettersFolder;

    public bool HasLettersFolder => LettersFolder != "";

    public LocKey? ErrorMessageKey { get; private set; }

    public bool HasError => ErrorMessageKey != null;

    public bool IsAttemptExhausted { get; private set; }

    /// <summary>
    /// Also false while an error is shown, until ShowIdle has run.
    /// </summary>
    public bool CanResend => _currentState == State.Idle && !IsAttemptExhausted;

    public bool IsRequestPending => _currentState is State.Pending or State.Resolved;

    /// <summary>A code that was accepted lets him in, whatever he does.</summary>
    public bool CanLeave => _currentState != State.Resolved;

    /// <summary>His code is on its way, and counts only here.</summary>
    public bool IsUnfinished => CanLeave;

    public void GoOn() => SelectAgain();

    /// <summary>
    /// False until CheckToAllowPasswordAuth has its answer, and for a change of address it isn't
    /// asked at all.
    /// </summary>
    public bool CanPasswordAuth { get; private set; }

    /// <summary>Who is logged in gives another one in his profile.</summary>
    public bool CanTakeOtherEmail => _authCodeFlow?.AuthContext is not (AuthContext.ChangeEmail or AuthContext.Verify);

    /// <summary>
    /// Narrower than the test in CanTakeOtherEmail: a flow that only verifies an address isn't
    /// tracked as a change.
    /// </summary>
    private bool ChangesEmail => _authCodeFlow?.AuthContext == AuthContext.ChangeEmail;

    public void OnPincodeInputChanged()
    {
        // Must come before ShowDigits, which would otherwise go on showing the wrong code instead
        // of what is typed.
        _wrongCode = "";
        ShowDigits();
        // Who types on has seen that the last code was wrong.
        if (_currentState == State.ErrorReceived)
        {
            StopRoutine(_reset);
            ShowIdle();
        }
        // Checked after the error was cleared, so six digits pasted over a wrong code are sent at
        // once. While a request is pending nothing is sent.
        if (Code.Text.Length != CodeLength || _currentState != State.Idle)
            return;
        Code.Deselect();
        if (ChangesEmail)
            IrvoPostAuthTaxonomy.TrackSubmitAuthCode();
        ModelRoot.AuthCodeUIManager.SubmitCodeAsync(Code.Text).DoNotAwait(Log<LoginPromptAuthCodeViewModel>.Instance);
        Show(State.Pending, null);
    }

    /// <summary>A second Enter on the page before may come here, and the digits still follow.</summary>
    public void SelectAgain() => Code.Select();

    public void ShowDigits()
    {
        // After a wrong 123456 the input is empty but all six digits stay visible, and the first
        // place is lit for the next digit.
        var digits = _wrongCode == "" ? Code.Text : _wrongCode;
        for (var i = 0; i < Digits.Length; i++)
        {
            Digits[i].Text = i < digits.Length ? digits[i].ToString() : "";
            // With 12 typed the length is 2, so the third place is lit; with all six typed none
            // is. Marks needs at least as many entries as Digits.
            Marks[i].Active = Code.IsSelected && i == Code.Text.Length;
        }
    }

    public void ResendCode()
    {
        if (!CanResend)
            return;
        ModelRoot.AuthCodeUIManager.ResendCodeAsync().DoNotAwait(Log<LoginPromptAuthCodeViewModel>.Instance);
        Show(State.Pending, null);
    }

    public void OnEmailPasswordOptionSelected() =>
        ModelRoot.LoginUIManager.ShowPasswordEmailOption(Email, fromAuthCodePrompt: true);

    public void OnOtherEmailClicked()
    {
        // Has to be noted before Close, since closing cancels the flow and LoginUIManager reads
        // the note when that login ends.
        ModelRoot.LoginUIManager.TakeOtherEmail();
        Close();
    }

    /// <returns>Whether the key is used up.</returns>
    public bool OnBackButton() => !CanLeave;

    public void OnContactUsClicked() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    public void OnEvent(VerifyAuthCodeEvent eventData)
    {
        var result = eventData.VerifyAuthCodeResult;
        if (result.IsSuccessful)
        {
            Show(State.Resolved, null);
            return;
        }
        var error = result.ErrorInfo.Error;
        if (error == LoginPromptAuthCodeError.ResendAttemptsExhausted)
        {
            // Goes first, because BeginAnew shows the message only if IsAttemptExhausted is
            // already set.
            KeepFromResending();
            BeginAnew();
            return;
        }
        var isIncorrect = error == LoginPromptAuthCodeError.IncorrectCode;
        if (isIncorrect)
            KeepWrongCode();
        // Errors other than a wrong code have no text on the screen; a dialog tells them, and the
        // state stays ErrorReceived until it closes.
        Show(State.ErrorReceived, isIncorrect ? LocMain.IncorrectCode : null);
        // An earlier wait must not clear the input in the middle of this error.
        StopRoutine(_reset);
        if (isIncorrect)
            _reset = StartRoutine(Reset());
        else
            ModelRoot.DialogManager.SpawnStandardDialog(
                error == LoginPromptAuthCodeError.ExpiredCode ? "LoginAuthCodeExpired" : "LoginAuthCodeError",
                onCloseCallback: BeginAnew,
                parent: this
            );
    }

    public void OnEvent(AuthCodeResentEvent eventData)
    {
        var result = eventData.ResendAuthCodeResult;
        if (result.IsSuccessful)
            // Digits that were typed meanwhile are those of the last code.
            ModelRoot.DialogManager.SpawnStandardDialog(
                "VerificationCodeSentDialog",
                onCloseCallback: BeginAnew,
                parent: this
            );
        else if (result.ErrorInfo.Error == LoginPromptAuthCodeError.ResendAttemptsExhausted)
            KeepFromResending();
        else
            ModelRoot.DialogManager.SpawnStandardDialog(
                "LoginResendRequestError",
                onCloseCallback: Code.Select,
                parent: this
            );
        // Ends Pending whatever the result was. After KeepFromResending it also brings up the
        // message that no more codes can be sent.
        ShowIdle();
    }

    public void OnEvent(ResendCodeExhaustionResetEvent eventData)
    {
        IsAttemptExhausted = false;
        // The state stays as it is; the call takes the message away and announces CanResend anew.
        Show(_currentState, null);
    }

    public override void WillClose()
    {
        base.WillClose();
        // Runs however the screen closes, after a success too.
        ModelRoot.AuthCodeUIManager.CancelAuthCodeFlow();
    }

    public override void TweenInComplete() => Code.Select();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out LoginNavigationRouteParameters? parameters))
            return;
        _authCodeFlow = parameters?.AuthCodeFlow;
        if (parameters is { BeginsPlayer: true })
            (TitleKey, BodyKey) = (LocMain.CodeForNewPlayerTitle, LocMain.CodeForNewPlayerBody);
        base.InitializeInternal(parent, data);
        // Read before ShowIdle below, so a screen opened while resending is barred says so from
        // the start.
        IsAttemptExhausted = ModelRoot.AuthCodeUIManager.ResendCodeExhausted;
        Events.Add<VerifyAuthCodeEvent>(this);
        Events.Add<AuthCodeResentEvent>(this);
        Events.Add<ResendCodeExhaustionResetEvent>(this);
        Events.Add<RequestAuthCodeDialogCloseEvent>(Close);
        ShowDigits();
        ShowIdle();
        if (ChangesEmail)
            IrvoPostAuthTaxonomy.TrackViewAuthCodePrompt();
        else
            CheckToAllowPasswordAuth().DoNotAwait(Log<LoginPromptAuthCodeViewModel>.Instance);
    }

    private async Task CheckToAllowPasswordAuth()
    {
        CanPasswordAuth = await ModelRoot.LoginManager.CanLoginEmailWithPassword(Email);
        // The value begins as false, so only a change to true needs announcing, and only if the
        // screen is still there after the wait.
        if (CanPasswordAuth && this.IsAlive())
            NotifyPropertyChanged(nameof(CanPasswordAuth));
    }

    private void KeepFromResending()
    {
        // The bar is lifted later by ResendCodeExhaustionResetEvent.
        ModelRoot.AuthCodeUIManager.ScheduleResendCodeExhaustionReset();
        IsAttemptExhausted = true;
    }

    /// <summary>It is seen, and the next digit begins another one.</summary>
    private void KeepWrongCode()
    {
        var code = Code.Text;
        // Emptied before _wrongCode is set: if the change of text calls OnPincodeInputChanged,
        // that clears _wrongCode, and the digits would vanish at once.
        Code.Text = "";
        _wrongCode = code;
        Code.Select();
        ShowDigits();
    }

    /// <summary>Leaves the wrong digits to be seen for a moment.</summary>
    private IEnumerator<object?> Reset()
    {
        yield return Wait.Seconds(IncorrectTextDisplayTime);
        BeginAnew();
    }

    private void BeginAnew()
    {
        // Both have to be empty, as ShowDigits falls back from one to the other.
        Code.Text = _wrongCode = "";
        ShowDigits();
        ShowIdle();
        Code.Select();
    }

    /// <summary>
    /// Every return to Idle passes here, so the message about resending outlives other errors for
    /// as long as the bar holds.
    /// </summary>
    private void ShowIdle() => Show(State.Idle, IsAttemptExhausted ? LocMain.ResendAttemptsExhausted : null);

    private void Show(State state, LocKey? error)
    {
        _currentState = state;
        ErrorMessageKey = error;
        NotifyPropertyChanged(nameof(ErrorMessageKey));
        NotifyPropertyChanged(nameof(HasError));
        NotifyPropertyChanged(nameof(CanResend));
        NotifyPropertyChanged(nameof(CanLeave));
        NotifyPropertyChanged(nameof(IsRequestPending));
    }
}
