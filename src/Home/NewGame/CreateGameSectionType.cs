namespace Lexaloo.Home;

/// <summary>The ways to a new game.</summary>
public enum CreateGameSectionType
{
    Discover = 0,
    OpenPracticePartners = 1,
    PlayFriends = 2,
    PracticeMode = 3,
    SoloChallenge = 4,
    Tvt = 5,
}
