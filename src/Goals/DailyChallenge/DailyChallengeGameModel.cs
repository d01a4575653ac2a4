namespace Lexaloo.Goals;

/// <summary>A board that waits for a word.</summary>
/// <param name="BoardId">As the back end calls it.</param>
public sealed record DailyChallengeGameModel(string BoardId, GameModel GameModel);
