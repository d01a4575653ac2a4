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

    /// <summary>What he says of himself, his settings and level, and whom he likes or has blocked.</summary>
    public const string Player = "player";

    /// <summary>The tile styles that he has and wears.</summary>
    public const string TileStyles = "tile_styles";

    /// <summary>Whom he wants to read.</summary>
    public const string Conversations = "conversations";

    /// <summary>What he has taken of a week's prizes.</summary>
    public const string Leaderboards = "leaderboards";

    /// <summary>The crossword and the word search of the day.</summary>
    public const string Puzzles = "puzzles";

    public const string Collections = "collections";

    /// <summary>Who waits at its door.</summary>
    public const string Club = "club";

    /// <summary>The club's word of the day.</summary>
    public const string DailyPuzzle = "daily_puzzle";
}
