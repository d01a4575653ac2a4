using Lexaloo.Common.Enumerations;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What a message carries beside its text.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class ConversationMessageMeta
{
    public StringEnum<MessageType> Type { get; set; }

    /// <summary>Given by the writer's device, so that a message that is sent again stays one message.</summary>
    [JsonProperty("uid")]
    public string? Uid { get; set; }

    /// <summary>The game in which it was written.</summary>
    [JsonProperty("LXGameID")]
    public long? GameId { get; set; }

    public long? GuildId { get; set; }

    /// <summary>Whether the reader has seen the sticker.</summary>
    public bool SeenSticker { get; set; }

    [JsonProperty("stickerID")]
    public string? StickerId { get; set; }

    /// <summary>Of a message that nobody wrote.</summary>
    public string? SystemText { get; set; }

    public long? Duration { get; set; }

    /// <summary>The player whom such a message is about.</summary>
    public long? Vrid { get; set; }

    public DailyPuzzleConversationMeta? DailyPuzzleMeta { get; set; }

    public JObject? System { get; set; }

    /// <summary>Who has found which word in an hour's game of one word, the best first.</summary>
    public OneWordResultsMeta? OneWordResultsMeta { get; set; }
}
