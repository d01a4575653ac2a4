/*
 * Tells the achievement list's filters apart; views are counted under their names.
 */
namespace Lexaloo.Goals;

public enum AchievementsTab
{
    All = 0,
    Words = 1,
    Games = 2,
    Trials = 3,
    Friends = 4,
}
