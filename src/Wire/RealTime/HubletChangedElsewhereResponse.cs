using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>The player has changed something on another device. Who shows it fetches it anew.</summary>
public sealed record HubletChangedElsewhereResponse([property: JsonProperty("what")] string What)
{
    public const string Topic = "hqx|changed-elsewhere";

    /// <summary>What features remember of the player.</summary>
    public const string Document = "document";

    /// <summary>The gifts of his week.</summary>
    public const string LoginWeek = "login_week";
}
