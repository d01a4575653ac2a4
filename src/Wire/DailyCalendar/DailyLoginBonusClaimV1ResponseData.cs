/*
 * Names the calendar day that was claimed and the coin products granted for it, as the Data of
 * DailyLoginBonusV1ClaimResponse.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class DailyLoginBonusClaimV1ResponseData
{
    public string? CalendarId { get; set; }
    public int? Day { get; set; }
    public List<PackageProductResponse>? CoinProductsGranted { get; set; }
}
