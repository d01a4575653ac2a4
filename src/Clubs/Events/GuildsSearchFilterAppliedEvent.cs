namespace Lexaloo.Clubs;

/// <summary>The player looks for another kind of club.</summary>
public sealed class GuildsSearchFilterAppliedEvent : SingletonEvent<GuildsSearchFilterAppliedEvent>;
