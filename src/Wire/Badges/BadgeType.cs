/*
 * Lists the kinds of badge, which Badge carries as its Type; no member has a text of its own, so
 * the names count.
 */
namespace Lexaloo.Wire;

public enum BadgeType
{
    Invalid = 0,
    DailyBoardChallenge = 1,
    DailyGoalChallenge = 2,
    DailyLoginBonus = 3,
    DooberEventChallenge = 4,
    SeasonPassDooberEventChallenge = 5,
    EventChallenge = 6,
    FlashEventChallenge = 7,
    PuzzlePackage = 8,
    SoloSeriesChallenge = 9,
    SoloSeriesSequenceChallenge = 10,
    WeeklyChallenge = 11,
}
