namespace Lexaloo.People;

/// <summary>What the friends tab says of invitations.</summary>
public sealed record ReferralsWidget(UserReferralState State, int MovesLeft);
