namespace Lexaloo.App;

public enum CelebrationType
{
    Point20 = 0,
    Point30 = 1,
    Point50 = 2,
    Point75 = 3,
    Point100 = 4,
    Tiles7 = 5,
    LeadChange = 6,
    BonusCombo = 7,
    WordCombo = 8,
    FirstMove = 9,
    DailyChallengeHighestScoringMove = 10,
    DailyChallengePoint10 = 11,
    GreatJob = 12,
    MoreMoves = 13,
    OneWordGreatJob = 14,
}
