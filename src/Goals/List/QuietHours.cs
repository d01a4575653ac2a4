using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Goals;

/// <summary>When nobody wants to be reminded, in hours of the player's day.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record QuietHours(int DndStartHour, int DndEndHour)
{
    /// <returns>The same time, or the end of the quiet hours in which it lies.</returns>
    public DateTimeOffset Leave(DateTimeOffset time)
    {
        var isQuiet =
            DndStartHour <= DndEndHour
                ? time.Hour >= DndStartHour && time.Hour < DndEndHour
                : time.Hour >= DndStartHour || time.Hour < DndEndHour;
        if (!isQuiet)
            return time;
        var end = new DateTimeOffset(time.Date.AddHours(DndEndHour), time.Offset);
        return end > time ? end : end.AddDays(1);
    }
}
