namespace Lexaloo.Wire;

/// <summary>
/// The document of the league's prizes: for each tier the places, the first first, and what each wins by kind.
/// </summary>
public sealed class GuildsLeaderboardRewardConfigResponse
    : Dictionary<string, List<Dictionary<string, GuildLeaderboardRewardTierRankData>>>;
