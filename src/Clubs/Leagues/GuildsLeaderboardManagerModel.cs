using Brisko.Core.Util;
using Lexaloo.People;

namespace Lexaloo.Clubs;

public sealed class GuildsLeaderboardManagerModel
{
    public GuildsLeaderboardConfigResponse GuildLeaderboardConfig { get; set; } = new();
    public GuildsLeaderboardTrophyConfigResponse GuildLeaderboardTrophyConfig { get; set; } = new();
    public GuildsStoreScreenItemsConfigResponse StoreItems { get; set; } = [];
    public GuildsLeaderboardRewardConfigResponse GuildLeaderboardRewardConfig { get; set; } = [];

    /// <summary>The clubs that the player's is compared with.</summary>
    public LeaderboardModel? CurrentGuildLeaderboard { get; set; }

    /// <summary>What each member of his club has won for it.</summary>
    public LeaderboardModel? CurrentGuildMemberLeaderboard { get; set; }

    /// <summary>That the player was in before.</summary>
    public GuildId? LastGuild { get; set; }
}
