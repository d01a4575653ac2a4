namespace Lexaloo.Goals;

/// <summary>Another day of the month's calendar can be taken, or was.</summary>
public sealed class DailyLoginBonusUpdateEventV1 : SingletonEvent<DailyLoginBonusUpdateEventV1>;
