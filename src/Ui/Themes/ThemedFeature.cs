namespace Lexaloo.Ui;

/// <summary>What changes its look with seasons, events and leagues.</summary>
public enum ThemedFeature
{
    SeasonalTakeover = 0,
    SoloChallenge = 1,
    RewardsPass = 2,
    MinigameEvent = 3,
    Clubs = 4,
    Collections = 5,
    WordSearchColor = 6,
    WordSearchImages = 7,
    SkuTheme = 8,
    LegendaryLadder = 9,
}
