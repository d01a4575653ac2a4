/*
 * Names the card templates between which InboxCardPrefabResolver chooses for an inbox entry.
 */
namespace Lexaloo.People;

public enum InboxCardType
{
    Message,
    WOTD,
    Announcement,
    Feature,
}
