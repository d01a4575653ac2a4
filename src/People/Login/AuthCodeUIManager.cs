/*
 * Keeps the one pending auth code flow, passes the player's code or wish for another code to it,
 * and dispatches the outcome as events. SetAuthCodeContext has to come first, since submitting or
 * resending without a flow ends in an error event. After each await the flow is compared with the
 * pending one, and an answer to an abandoned flow is dropped. Apart from that, a saved lock on
 * resending runs for ten minutes, with a scheduled action that clears it and announces its end.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Brisko.Schedulers;

namespace Lexaloo.People;

/// <summary>Has the code that the player enters checked, and another one sent. Tells on the bus what became of it.</summary>
public sealed class AuthCodeUIManager : InjectableBaseWithModel<AuthCodeUIManagerModel>
{
    /// <summary>
    /// Serves both as the length of a new lock and as the longest remaining time that IsExhausted
    /// accepts.
    /// </summary>
    private static readonly TimeSpan ResendCodeExhaustionResetTime = TimeSpan.FromMinutes(10);

    private readonly AuthenticationFlowTracking _authTracking;
    private readonly Scheduler _scheduler;
    /// <summary>
    /// Null while no reset is planned. It isn't saved, so InitializeAfterHydrate plans it anew from
    /// the saved time.
    /// </summary>
    private ScheduledAction? _reset;

    public AuthCodeUIManager(AuthenticationFlowTracking authTracking, Scheduler scheduler)
    {
        _authTracking = authTracking;
        _scheduler = scheduler;
        Init();
    }

    /// <summary>The question that the code answers.</summary>
    public BriskoAccountAuthCodeFlow? PendingAuthCodeFlow { get; private set; }

    /// <summary>Whether the address that is asked about gets no other code for a while.</summary>
    public bool ResendCodeExhausted =>
        IsExhausted && (Model.ExhaustedEmail is null || Model.ExhaustedEmail == PendingAuthCodeFlow?.Identifier);

    /// <summary>A clock that was set back since locks nobody out for longer.</summary>
    private bool IsExhausted => TimeLeft > TimeSpan.Zero && TimeLeft <= ResendCodeExhaustionResetTime;

    /// <summary>
    /// Zero when no lock is stored, negative when it has run out. With a lock until 12:10 it is 6
    /// minutes at 12:04; if the clock goes back to 11:00 it is 70 minutes, which IsExhausted
    /// rejects as more than ten.
    /// </summary>
    private TimeSpan TimeLeft => Model.ResendCodeExhaustionResetTime - TimeUtil.CurrentDateTime() ?? TimeSpan.Zero;

    /// <summary>
    /// The old flow is cancelled before the new one is stored, so listeners to the cancellation
    /// find no pending flow.
    /// </summary>
    public void SetAuthCodeContext(BriskoAccountAuthCodeFlow authCodeFlow)
    {
        CancelAuthCodeFlow();
        PendingAuthCodeFlow = authCodeFlow;
    }

    public void CancelAuthCodeFlow()
    {
        // The field is emptied before Cancel, so a submit or resend still waiting on this flow
        // sees that it is gone and stays silent.
        var flow = PendingAuthCodeFlow;
        PendingAuthCodeFlow = null;
        // Without a flow, or with one already completed, there is nothing to cancel and no event
        // is sent.
        if (flow is not { CompletionTask.IsCompleted: false })
            return;
        flow.Cancel();
        GameEventBus.Instance.Dispatch(new AuthCodeFlowCancelledEvent());
    }

    public async Task SubmitCodeAsync(string code)
    {
        var outcome = LoginPromptAuthCodeError.None;
        if (PendingAuthCodeFlow is { } flow)
        {
            var result = await flow.SubmitCode(code);
            // Who has left the question meanwhile may be asked another one.
            if (PendingAuthCodeFlow != flow)
                return;
            if (result.IsSuccessful)
            {
                // Cleared before the event, so a listener may set the next flow without it being
                // wiped afterwards.
                PendingAuthCodeFlow = null;
                GameEventBus.Instance.Dispatch(new VerifyAuthCodeEvent(Result<LoginPromptAuthCodeError>.Success()));
                return;
            }
            // An error without a counterpart becomes None, yet the event still carries a failure.
            // Listeners must therefore check for success and not take None for it.
            outcome = result.ErrorInfo.Error switch
            {
                AuthSecretError.Invalid => LoginPromptAuthCodeError.IncorrectCode,
                AuthSecretError.Expired => LoginPromptAuthCodeError.ExpiredCode,
                AuthSecretError.RequestDenied => LoginPromptAuthCodeError.ResendAttemptsExhausted,
                _ => LoginPromptAuthCodeError.None,
            };
        }
        GameEventBus.Instance.Dispatch(new VerifyAuthCodeEvent(Result<LoginPromptAuthCodeError>.Error(outcome)));
    }

    public async Task ResendCodeAsync()
    {
        var outcome = LoginPromptAuthCodeError.None;
        if (PendingAuthCodeFlow is { } flow)
        {
            // Counted before the request, so refused attempts are included.
            _authTracking.FlowStep(
                AuthenticationMethod.BriskoEmailUnverified,
                TrackFlowState.AccountRecovery,
                TrackPromptAction.Resend
            );
            var result = await flow.ResendCode();
            if (PendingAuthCodeFlow != flow)
                return;
            // Unlike after a correct code, the flow stays pending, because the new code still has
            // to be submitted to it.
            if (result.IsSuccessful)
            {
                GameEventBus.Instance.Dispatch(new AuthCodeResentEvent(Result<LoginPromptAuthCodeError>.Success()));
                return;
            }
            if (result.ErrorInfo.Error == AuthSecretError.RequestDenied)
                outcome = LoginPromptAuthCodeError.ResendAttemptsExhausted;
        }
        else
            Log<AuthCodeUIManager>.Error(
                "Request made to resend auth code email, but there's no pending auth code flow"
            );
        GameEventBus.Instance.Dispatch(new AuthCodeResentEvent(Result<LoginPromptAuthCodeError>.Error(outcome)));
    }

    /// <summary>The service sends no more codes for a while.</summary>
    public void ScheduleResendCodeExhaustionReset()
    {
        // Asking again for a locked address doesn't prolong its lock. Another address gets past
        // this check and takes over the single lock.
        if (ResendCodeExhausted)
            return;
        // Time and address must be in the model before ScheduleReset, which works out the delay
        // from them.
        Model.ResendCodeExhaustionResetTime = TimeUtil.CurrentDateTime() + ResendCodeExhaustionResetTime;
        Model.ExhaustedEmail = PendingAuthCodeFlow?.Identifier;
        Save();
        ScheduleReset();
    }

    protected override void InitializeDefaults()
    {
        base.InitializeDefaults();
        StopReset();
    }

    protected override void InitializeAfterHydrate()
    {
        // Goes on with a saved lock for the time it has left. One that has run out needs no
        // action, as IsExhausted already ignores it.
        if (IsExhausted)
            ScheduleReset();
    }

    private void StopReset()
    {
        if (_reset is { } reset)
            _scheduler.Cancel(reset);
        _reset = null;
    }

    private void ScheduleReset()
    {
        // Of two addresses the later one counts.
        StopReset();
        // The scheduler counts elapsed time and not dates, so the time left is added to its
        // present reading.
        var reset = new ScheduledAction(_scheduler.Elapsed + TimeLeft, ResendCodeExhaustionReset);
        _reset = reset;
        _scheduler.Schedule(reset);
    }

    private void ResendCodeExhaustionReset()
    {
        (Model.ResendCodeExhaustionResetTime, Model.ExhaustedEmail, _reset) = (null, null, null);
        Save();
        // Comes after the lock is cleared, so listeners already read ResendCodeExhausted as false.
        GameEventBus.Instance.Dispatch(new ResendCodeExhaustionResetEvent());
    }
}
