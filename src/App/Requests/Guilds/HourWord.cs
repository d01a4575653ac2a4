namespace Lexaloo.App;

/// <summary>What the player has laid on the board that his club has for an hour.</summary>
public sealed record HourWord(long BoardId) : PlayDeed;
