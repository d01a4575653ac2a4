namespace Lexaloo.Game;

/// <summary>What a new player gets bit by bit. The back end knows each under the same name.</summary>
public enum MilestoneFeatureNames
{
    Achievements = 0,
    Chat = 1,
    Clubs = 2,
    CommsCenter = 3,
    DailyLoginCalendarV2 = 4,
    DeluxeTiles = 5,
    FavoriteFriend = 6,
    FlashSoloChallenge = 7,
    FriendlyFaceOff = 8,
    Leaderboards = 9,
    Offers = 10,
    RewardsPass = 11,
    VadevIdeve = 12,
    TapjoyOfferwall = 13,
    QStore = 14,
    DedidAdozav = 15,
    DoziRodo = 16,

    /// <summary>The back end doesn't know it, so everybody has it.</summary>
    LegendaryLadder = 17,
}
