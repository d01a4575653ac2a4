namespace Lexaloo.Clubs;

/// <summary>What the clubs' tab shows.</summary>
public enum GuildScreenState
{
    NotInGuild = 0,
    LoadingGuild = 1,
    HasGuild = 2,
    GuildIsLocked = 3,
}
