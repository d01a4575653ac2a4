using Newtonsoft.Json;

namespace Lexaloo.Wire;

public sealed class SoloChallengeBotData
{
    [JsonProperty("bot_picture_url")]
    public string? BotProfileFrameUrl { get; set; }
}
