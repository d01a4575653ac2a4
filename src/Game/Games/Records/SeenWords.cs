namespace Lexaloo.Game;

/// <summary>How many words the player has seen that would have been better than his last one.</summary>
/// <param name="Turn">The one after that.</param>
public sealed record SeenWords(int Turn, int Count);
