namespace Lexaloo.Common.Localisation;

public static class TimePartExtensions
{
    /// <returns>What the duration has of the unit beside the larger ones.</returns>
    public static int GetTimePartValue(this TimeSpan timespan, TimePart timePart) =>
        timePart switch
        {
            TimePart.Seconds => timespan.Seconds,
            TimePart.Minutes => timespan.Minutes,
            TimePart.Hours => timespan.Hours,
            TimePart.Days => timespan.Days,
            _ => 0,
        };
}
