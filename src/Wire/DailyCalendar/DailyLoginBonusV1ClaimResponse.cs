using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A day of the month's calendar was taken.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DailyLoginBonusV1ClaimResponse
{
    /// <summary>From when on the next one can be, in seconds of Unix time.</summary>
    public long NextClaimTimestamp { get; set; }

    public DailyLoginBonusClaimV1ResponseData? Data { get; set; }
}
