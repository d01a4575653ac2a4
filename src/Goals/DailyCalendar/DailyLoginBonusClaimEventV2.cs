namespace Lexaloo.Goals;

/// <summary>The player has got today's gift. In the week it still waits.</summary>
public sealed record DailyLoginBonusClaimEventV2(DailyLoginBonusV2ClaimResponse Response) : IEvent;
