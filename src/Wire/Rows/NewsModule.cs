using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>A part of a page, in the words of the modules that clients know. What it leaves out isn't sent.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class NewsModule
{
    public string ModuleType { get; set; } = "";

    /// <summary>A text of the game, as all texts here.</summary>
    public string? Text { get; set; }

    public string? TextAlign { get; set; }
    public string? TextColor { get; set; }
    public float? FontSize { get; set; }
    public float? FontWeight { get; set; }
    public string? ButtonText { get; set; }

    /// <summary>With it a button shares its link, which then is an address for everybody.</summary>
    public string? ShareMessageText { get; set; }

    [JsonProperty("onPressTargetURI")]
    public string? Link { get; set; }

    /// <summary>The address of a picture, or the name of a film that the game has.</summary>
    public string? Source { get; set; }

    [JsonProperty("posterURI")]
    public string? Poster { get; set; }

    public string? Word { get; set; }
    public float? Height { get; set; }

    /// <summary>It is about notices of the desktop, and stands only where there are some.</summary>
    public bool? NeedsNotices { get; set; }
}
