namespace Brisko.Authentication;

/// <summary>Why a captcha gave no token.</summary>
public enum CaptchaChallengeFlowError
{
    Internal = -1,
    Network = -2,
    Cancel = -3,
    NotSupported = -4,
    Preconditions = -5,
}
