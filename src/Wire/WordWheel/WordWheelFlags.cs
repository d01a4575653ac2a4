/*
 * Keeps each fact as a bit, so that SeenFtue1 with UsedHint is 5.
 */
namespace Lexaloo.Wire;

[Flags]
public enum WordWheelFlags
{
    None = 0,
    SeenFtue1 = 1,
    SeenFtue2 = 2,
    UsedHint = 4,
    SeenHintConfirm = 8,
    SeenBonusDialog = 16,
}
