using Brisko.Core.Util;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>Whatever the conversation service is asked with. Each request fills what it needs.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationParams
{
    public string? Id { get; set; }

    /// <summary>The one conversation to read.</summary>
    public string? Ids { get; set; }

    [JsonProperty("messageID")]
    public long? MessageId { get; set; }

    public string? Text { get; set; }

    /// <summary>Languages whose bad words are to be masked, as in "en,fr".</summary>
    public string? ProfanityFilterLocales { get; set; }

    public ConversationMessageMeta? Meta { get; set; }
    public string? AccessType { get; set; }

    /// <summary>In seconds.</summary>
    public double? Ttl { get; set; }

    public string? RetentionPolicy { get; set; }
    public IReadOnlyList<Pid>? Subscribers { get; set; }

    [JsonProperty("offensiveVRIDs")]
    public IReadOnlyList<Pid>? OffensiveVrids { get; set; }

    public ConversationFilters? Filters { get; set; }
}
