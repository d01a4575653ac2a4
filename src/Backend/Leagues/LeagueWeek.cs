using Lexaloo.Common.Time;

namespace Lexaloo.Backend;

/// <summary>A week of the clubs' leagues. Times are in seconds of Unix time.</summary>
/// <param name="Number">Rises with each week that was ranked.</param>
/// <param name="Played">Until when the practice partners have played against each other.</param>
internal sealed record LeagueWeek(long Number, long Began, long Ends, long Played)
{
    public const long Length = TimeUtils.WeekInSeconds;
}
