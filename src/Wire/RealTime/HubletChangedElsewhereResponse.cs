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

    /// <summary>What he says of himself, his settings, and whom he likes or has blocked.</summary>
    public const string Player = "player";

    /// <summary>The tile styles that he has and wears.</summary>
    public const string TileStyles = "tile_styles";
}
