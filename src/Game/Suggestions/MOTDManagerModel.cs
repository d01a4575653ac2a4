using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

public sealed class MOTDManagerModel
{
    /// <summary>When the player last began a game with the match of the day.</summary>
    public DateTime GameCreationDate { get; set; }

    /// <summary>The last one is today's, or stays until there is another.</summary>
    public List<HqxId> PreviousMotdIds { get; set; } = [];

    /// <summary>Games whose box the player has opened, the latest last.</summary>
    public List<long> RewardedGames { get; set; } = [];

    /// <summary>How the suggestion came about.</summary>
    public string? RecommendationSource { get; set; }
}
