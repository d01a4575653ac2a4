namespace Lexaloo.Goals;

/// <summary>The week is known anew.</summary>
public sealed class DailyLoginBonusFetchDataEventV2 : SingletonEvent<DailyLoginBonusFetchDataEventV2>;
