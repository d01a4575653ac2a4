/*
 * Gives each section its index in the ladder's scrolling list.
 */
namespace Lexaloo.Solo;

public enum MiniLadderSectionType
{
    RewardInfoSection = 0,
    MiniLadderSection = 1,
    FooterSection = 2,
}
