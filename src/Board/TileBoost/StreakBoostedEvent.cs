namespace Lexaloo.Board;

/// <summary>Some tiles of the rack got better for wins in a row.</summary>
public sealed class StreakBoostedEvent : SingletonEvent<StreakBoostedEvent>;
