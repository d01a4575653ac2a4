namespace Brisko.Authentication;

/// <summary>What a player did, or how it ended.</summary>
public enum TrackPromptAction
{
    View = 0,
    Cancel = 1,
    Submit = 2,
    Success = 3,
    Fail = 4,
    Resend = 5,
    Confirm = 6,
    Update = 7,
}
