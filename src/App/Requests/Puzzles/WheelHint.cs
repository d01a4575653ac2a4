namespace Lexaloo.App;

/// <param name="Puzzle">The wheel's number in its event.</param>
public sealed record WheelHint(int ChallengeId, int Puzzle);
