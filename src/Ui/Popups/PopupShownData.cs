using Newtonsoft.Json;

namespace Lexaloo.Ui;

/// <summary>When and how often a popup has shown. Times are in milliseconds.</summary>
/// <param name="FirstShownTimeMS">Since when the showings count.</param>
public sealed record PopupShownData(
    [property: JsonProperty("firstShownTime")] long FirstShownTimeMS = 0,
    [property: JsonProperty("lastShownTime")] long LastShownTimeMS = 0,
    long ShownCount = 0
);
