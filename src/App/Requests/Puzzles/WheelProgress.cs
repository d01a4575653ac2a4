namespace Lexaloo.App;

/// <param name="Moves">How many there are in all wheels, which grows with each.</param>
public sealed record WheelProgress(int ChallengeId, int Moves) : PlayDeed;
