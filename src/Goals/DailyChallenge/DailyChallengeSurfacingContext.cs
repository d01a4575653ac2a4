namespace Lexaloo.Goals;

/// <summary>From where the player comes to the challenge.</summary>
public enum DailyChallengeSurfacingContext
{
    Debug,
    Deeplink,
    Drawer,
    Gameboard,
    Gameslist,
}
