using Newtonsoft.Json;

namespace Lexaloo.Store;

/// <summary>Something that the game offers after a card.</summary>
public sealed record AfterAdOfferConfig(
    [property: JsonProperty("identifier")] string? Identifier,
    [property: JsonProperty("schedule_start")] DateTime? ScheduleStart,
    [property: JsonProperty("schedule_finish")] DateTime? ScheduleFinish,
    [property: JsonProperty("iapOfferConfig")] AfterAdIAPOfferConfig? IapOfferConfig
);
