/*
 * Forms the daily_calendar object of UserDataResponse; numbers left out read as 0, so a zero does
 * not prove they were sent.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DailyLoginBonusV1UserDataResponse
{
    public int CalendarProgress { get; set; }
    public long LastClaimedTimestamp { get; set; }
    public string? CalendarId { get; set; }
    public long NextClaimTimestamp { get; set; }
}
