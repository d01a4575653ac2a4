/*
 * Tells the sections of the invite list apart; its member names become cell types.
 */
namespace Lexaloo.Clubs;

public enum GuildsInviteSectionType
{
    Users = 0,
    SentInvites = 1,
}
