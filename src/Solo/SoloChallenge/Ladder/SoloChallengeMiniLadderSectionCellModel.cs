namespace Lexaloo.Solo;

public sealed record SoloChallengeMiniLadderSectionCellModel(
    SoloChallengeGoalModel SoloChallengeGoalModel,
    SoloChallenge SoloChallenge
);
