/*
 * Tells a fetch what prompted it: ChallengesManager gives ChallengeExpiration after an end, and
 * ChallengeUpdate when a message is older than what it knows.
 */
namespace Lexaloo.Game;

/// <summary>Why challenges are fetched.</summary>
public enum ChallengePollType
{
    Debug = 0,
    WarmLaunch = 1,
    ColdLaunch = 2,
    PGLGameboardDialogInit = 3,
    PGLGameboardDialogClosed = 4,
    PGLTabClicked = 5,
    ShowPGLTab = 6,
    PurchaseVIPRewardsPassRefresh = 7,
    DesperateBuyRewardsPassRefresh = 8,
    RewardsPassCatchUpRewards = 9,
    SoloChallengeHubletDisconnectUpdate = 10,
    ChallengeExpiration = 11,
    EventCarousel = 12,
    ChallengeUpdate = 13,
}
