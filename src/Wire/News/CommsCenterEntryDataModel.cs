using System.Text;
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Something new: a card above the games, and what it leads to.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class CommsCenterEntryDataModel
{
    /// <summary>By which links name it.</summary>
    public string FeatureId { get; set; } = "";

    /// <summary>"b" takes the place of the word of the day.</summary>
    public string? TemplateId { get; set; }

    public string? HeaderLeft { get; set; }
    public string? HeaderRight { get; set; }
    public string? TitleText { get; set; }
    public string? SubtitleText { get; set; }

    [JsonProperty("translationText")]
    public Dictionary<string, CommsLanguageStringModel>? TranslationText { get; set; }

    public string? CtaText { get; set; }
    public string? CtaLink { get; set; }
    public StringEnum<CommsCenterCtaType> CtaType { get; set; }
    public CommsCenterScreenDataModel? CommsScreenConfig { get; set; }

    /// <summary>Stands before the names of the pictures.</summary>
    public string? BaseImageUrl { get; set; }

    public string? BackgroundImage { get; set; }
    public string? ImageLeft { get; set; }
    public string? ImageRight { get; set; }

    /// <summary>For players who have bought their way out of ads.</summary>
    public bool ShowForPayers { get; set; }

    public bool ShowForFree { get; set; }

    /// <summary>In seconds of Unix time.</summary>
    public long StartDate { get; set; }

    /// <summary>The first second after its life.</summary>
    public long EndDate { get; set; }

    /// <summary>Only links lead to it.</summary>
    public bool DisableCarouselSurfacing { get; set; }

    [JsonProperty("WOTD_takeover")]
    public bool WotdTakeover { get; set; }

    /// <summary>Its card hides so long once the player has seen its page.</summary>
    public int CooldownMinutes { get; set; }

    /// <summary>Names what it says, also where it has the id of earlier news.</summary>
    public string GetUniqueEntryId() =>
        Convert.ToHexString(CryptoUtil.ComputeSHA1Hash(Encoding.UTF8.GetBytes($"{TitleText}{SubtitleText}{EndDate}")));
}
