namespace Lexaloo.Game;

/// <summary>How a game looks in lists.</summary>
public enum GameSubType
{
    None = 0,
    DefaultClassic = 1,
    PracticeMode = 2,
    OpenPracticePartner = 3,
    MOTD = 4,
    SoloSeries = 5,
    FastPlay = 6,
    CelebrityPracticePartner = 7,
    VadevIdeve = 8,
    LegendaryLadder = 9,
}
