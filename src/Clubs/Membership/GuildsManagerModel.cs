using Brisko.Core.Util;

namespace Lexaloo.Clubs;

public sealed class GuildsManagerModel
{
    /// <summary>The player's club.</summary>
    public GuildId? CurrentGuildId { get; set; }

    /// <summary>Whether the back end has ever told this device in which club the player is, or that he is in none.</summary>
    public bool IsMembershipStored { get; set; }

    /// <summary>The name of the club that has removed the player, until he was told.</summary>
    public Observable<string?> RemovedFromGuildName { get; } = new(null);
}
