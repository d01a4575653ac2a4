using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>Something that the game offers after a card.</summary>
/// <param name="OfferType">Without it, a package.</param>
/// <param name="IadOfferConfig">A dialog that the back end describes.</param>
public sealed record AfterAdOfferConfig(
    [property: JsonProperty("identifier")] string? Identifier,
    [property: JsonProperty("offer_type")] string? OfferType,
    [property: JsonProperty("schedule_start")] DateTime? ScheduleStart,
    [property: JsonProperty("schedule_finish")] DateTime? ScheduleFinish,
    [property: JsonProperty("iapOfferConfig")] AfterAdIAPOfferConfig? IapOfferConfig,
    [property: JsonProperty("iadOfferConfig")] InAppDialogData? IadOfferConfig
);
