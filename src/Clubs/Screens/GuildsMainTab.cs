namespace Lexaloo.Clubs;

/// <summary>The parts of a club's screen.</summary>
public enum GuildsMainTab
{
    Chat = 0,
    Members = 1,
    Leaderboard = 2,
    Store = 3,
}
