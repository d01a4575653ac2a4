namespace Lexaloo.Clubs;

/// <summary>What a hint in the player's club points at.</summary>
public enum GuildHint
{
    None = 0,
    Chat = 1,
    Info = 2,
    Members = 3,
    Trophies = 4,
    Leagues = 5,
    Requests = 6,
}
