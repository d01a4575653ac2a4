/*
 * Names the unit that GetTimePartValue reads: of 90 minutes, Minutes gives 30.
 */
namespace Lexaloo.Common.Localisation;

public enum TimePart
{
    Seconds,
    Minutes,
    Hours,
    Days,
}
