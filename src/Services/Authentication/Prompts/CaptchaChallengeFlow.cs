using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Authentication;

/// <summary>The question whether the player is a person. Its first answer counts.</summary>
public sealed class CaptchaChallengeFlow(AuthenticationFlowTracking tracking)
{
    private readonly TaskCompletionSource<Result<string, CaptchaChallengeFlowError>> _completion = new();

    public Task<Result<string, CaptchaChallengeFlowError>> CompletionTask => _completion.Task;

    /// <param name="token">What the page of the captcha gave.</param>
    public void CompleteChallenge(string? token)
    {
        if (string.IsNullOrEmpty(token))
            Fail(CaptchaChallengeFlowError.Preconditions);
        else if (End(Result<string, CaptchaChallengeFlowError>.Success(token)))
            tracking.CaptchaChallengePrompt(TrackPromptAction.Submit);
    }

    public void Fail(CaptchaChallengeFlowError error)
    {
        End(Result<string, CaptchaChallengeFlowError>.Error(error));
        tracking.CaptchaChallengePrompt(
            error == CaptchaChallengeFlowError.Cancel ? TrackPromptAction.Cancel : TrackPromptAction.Fail,
            error
        );
    }

    public void Cancel() => Fail(CaptchaChallengeFlowError.Cancel);

    private bool End(Result<string, CaptchaChallengeFlowError> result)
    {
        if (_completion.TrySetResult(result))
            return true;
        Log<CaptchaChallengeFlow>.Error("Captcha flow: {0} came after the end.", result);
        return false;
    }
}
