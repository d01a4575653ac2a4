namespace Lexaloo.Events;

/// <summary>What is called out in the tower, and on which colours.</summary>
public sealed record CelebratoryMoment(string Key, Color Start, Color End);
