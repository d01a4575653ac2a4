namespace Lexaloo.Board;

/// <summary>What a card after a move offers. Settings name the kinds so.</summary>
public enum AfterTurnCellType
{
    None = 0,
    DailyChallenge = 1,
    Invite = 2,
    LightningRound = 3,
    Motd = 4,
    Nudge = 5,
    PickMyMatch = 6,
    PlaySomeoneNew = 7,
    PushNotif = 8,
    QPE = 9,
    Rematch = 10,
    SoloChallengePayEnergy = 11,
    FlashSoloChallengePayEnergy = 12,
    SoloChallengePlay = 13,
    FlashSoloChallengePlay = 14,
    YourMove = 15,
    ClubQuickJoin = 16,
    WordHuntPlayableMove = 17,
    MemoryMatchPlayableMove = 18,
    WordHuntResourceBuythrough = 19,
    MemoryMatchResourceBuythrough = 20,
    VadevIdeveYourTurn = 21,
    VadevIdeveRematch = 22,
    VadevIdevePickMyMatch = 23,
    WordSearch = 24,
    Crosswords = 25,
    LegendaryLadder = 26,
}
