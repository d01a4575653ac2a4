namespace Lexaloo.Clubs;

/// <summary>The parts of the list of a club's people. Templates are named by them.</summary>
public enum GuildsMemberSectionType
{
    Invite = 0,
    Requests = 1,
    Members = 2,
}
