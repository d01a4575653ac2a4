namespace Lexaloo.Solo;

/// <summary>An opponent whom the player is offered.</summary>
public sealed record SoloChallengeWithBotGoal(SoloChallenge Challenge, SoloChallengeGoalModel Goal);
