using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class GamesManagerModel
{
    /// <summary>The latest that the back end gave; the next fetch asks for those after it.</summary>
    public long HighestMoveId { get; set; }

    public bool HasFetchedGamesSinceInstall { get; set; }

    /// <summary>Games that the player had agreed to when he blocked the other one. The back end doesn't know of his word.</summary>
    public HashSet<long> AcceptedRestingGames { get; set; } = [];

    /// <summary>Stored by themselves.</summary>
    [JsonIgnore]
    public Dictionary<long, GameModel> AllGames { get; } = [];
}
