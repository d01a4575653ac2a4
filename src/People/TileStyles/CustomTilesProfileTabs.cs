/*
 * Names the tabs by which CustomTilesProfileViewModel chooses its sections.
 */
namespace Lexaloo.People;

public enum CustomTilesProfileTabs
{
    All = 0,
    InProgress = 1,
    ToEarn = 2,
    Owned = 3,
}
