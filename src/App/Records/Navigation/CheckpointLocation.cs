namespace Lexaloo.App;

/// <summary>Where the game waits for content that isn't on the device yet.</summary>
public enum CheckpointLocation
{
    BackgroundFetch = -3,
    Startup = -2,
    FutureManifest = -1,
    Login = 0,
    HomeLayout = 1,
    Gameboard = 2,
    Profile = 3,
    Achievements = 4,
    SoloChallenge = 5,
    RewardsPass = 6,
    Guilds = 7,
    Collections = 8,
    WordSearch = 9,
    LegendaryLadder = 10,
}
