using System.Runtime.Serialization;

namespace Lexaloo.Game;

/// <summary>A part of the games list. Its order there is the experiment's.</summary>
public enum GamesListSectionType
{
    None = 0,
    YourTurn = 1,
    TheirTurn = 2,
    Results = 3,
    CompletedGames = 4,
    CasualGameEvent = 5,
    CreateGame = 6,
    DailyChallenge = 7,
    Discover = 8,
    FeatureCarousel = 9,

    [EnumMember(Value = "MOTD")]
    MatchOfTheDay = 10,

    Migration = 11,
    PickMyMatch = 12,
    QuickPlayEvents = 13,
    SoloChallengeCreateTheirTurn = 14,
    SoloChallengeCreateYourTurn = 15,
    SoloChallengeUpsell = 16,
    TieredReferrals = 17,
    WeeklyChallenge = 18,
    MinigameEvents = 19,
    Memories = 20,
    FlashSoloChallengeCreateYourTurn = 21,
    ClubsDailyPuzzle = 22,
    EventCarousel = 23,
    GameMode = 24,
    LegendaryLadderCreateYourTurn = 25,
    RewardsPass = 26,
}
