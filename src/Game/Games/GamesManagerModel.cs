using Newtonsoft.Json;

namespace Lexaloo.Game;

public sealed class GamesManagerModel
{
    /// <summary>The latest that the back end gave; the next fetch asks for those after it.</summary>
    public long HighestMoveId { get; set; }

    public bool HasFetchedGamesSinceInstall { get; set; }

    /// <summary>Games that the player had agreed to when he blocked the other one. The back end doesn't know of his word.</summary>
    public HashSet<long> AcceptedPausedGames { get; set; } = [];

    /// <summary>By their seeds, as versions of 2026 have left them on this device alone. Can go in February 2027.</summary>
    public Dictionary<long, HelpedBoard> HelpedBoards { get; } = [];

    /// <summary>The seed of the daily challenge's board at which the player was last.</summary>
    public long DailyBoard { get; set; }

    /// <summary>On that board, which comes anew with each start.</summary>
    public TilesAsLeft? TilesOnDailyBoard { get; set; }

    /// <summary>Stored by themselves.</summary>
    [JsonIgnore]
    public Dictionary<long, GameModel> AllGames { get; } = [];
}
