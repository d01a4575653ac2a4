namespace Lexaloo.Solo;

/// <summary>An opponent. What is known of him changes with each update of his ladder, which is asked for it.</summary>
/// <param name="Goal">From 0.</param>
public sealed record SoloChallengeMiniLadderSectionCellModel(int Goal, SoloChallenge SoloChallenge);
