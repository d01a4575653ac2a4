namespace Lexaloo.Board;

/// <summary>The player is to read something about the meter, which he knows.</summary>
/// <param name="TextKey">What it says.</param>
public sealed record WordStrengthHintEvent(string TextKey) : IEvent;
