using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>A message of the inbox as it travels. Times are in milliseconds of Unix time.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class InboxMessageDataObject
{
    /// <summary>A message takes the place of an earlier one with the same id.</summary>
    public string? Id { get; set; }

    /// <summary>The id of another one, which doesn't show beside it.</summary>
    public string? Replaces { get; set; }

    [JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? Title { get; set; }

    [JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? Message { get; set; }

    public long StartTimestamp { get; set; }

    /// <summary>0 for one that doesn't end.</summary>
    public long EndTimestamp { get; set; }

    /// <summary>An earlier end that the player sees.</summary>
    public long? DisplayedEndTimestamp { get; set; }

    /// <summary>Of a picture that the game has.</summary>
    public LocaleMap<string>? LocalImageKey { get; set; }

    /// <summary>A web address, "Tileset:" and the id of a tile style, or the shield of a club.</summary>
    [JsonProperty("imageUrl"), JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? ImageUrlData { get; set; }

    public LocaleMap<string>? BackgroundImageUrl { get; set; }

    public bool ShowExpiry { get; set; }

    public bool ShowExpiryOverlay { get; set; }

    /// <summary>Before the time that is left.</summary>
    [JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? ExpiryPrefix { get; set; }

    /// <summary>On the button: a text, or a word that the game translates, as "CLAIM".</summary>
    [JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? CtaText { get; set; }

    public string? CtaDeeplink { get; set; }

    /// <summary>Packages, of which the first that is sold is offered, as "one,two".</summary>
    public string? CtaIap { get; set; }

    /// <summary>The package that the player gets.</summary>
    public string? CtaReward { get; set; }

    public StringEnum<InboxMessageType> MsgType { get; set; }

    /// <summary>Which variants of experiments the message is for.</summary>
    public JObject? Prereqs { get; set; }

    public string? ImageAddress { get; set; }

    public string? BackgroundImageAddress { get; set; }

    public bool IsTilesetImage { get; set; }

    /// <summary>Another player has caused it.</summary>
    public bool IsOfPlayer { get; set; }

    /// <summary>Also drops over the games list, once.</summary>
    public bool IsAnnouncement { get; set; }

    public long StartDateAnnouncement { get; set; }

    public long EndDateAnnouncement { get; set; }

    public int PersistTimeAnnouncementInSeconds { get; set; }

    [JsonConverter(typeof(InboxStringConverter))]
    public ILocalizedData? AnnouncementImageUrl { get; set; }
}
