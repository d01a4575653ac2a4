namespace Lexaloo.People;

/// <summary>The player's part in an invitation.</summary>
public enum UserReferralState
{
    ReferralStateNone = 0,

    /// <summary>Was invited.</summary>
    ReferralStateRecipient = 1,

    /// <summary>Invites others.</summary>
    ReferralStateSender = 2,
}
