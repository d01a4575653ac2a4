namespace Lexaloo.Events;

/// <summary>Wrong letters are marked from now on, or no more.</summary>
public sealed class CrosswordsSeeWrongPowerupUsed : SingletonEvent<CrosswordsSeeWrongPowerupUsed>;
