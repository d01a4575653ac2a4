using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>Finds guilds, and knows who waits for an answer.</summary>
public abstract class GuildsServiceBase
{
    /// <summary>The guild of a player. Without one the error's message may say how the last one ended.</summary>
    public abstract Task<Result<GuildId, GuildError>> PlayerGuildId(Pid playerId);

    /// <returns>Only players whom the service knows, with a guild or without one.</returns>
    public abstract Task<Result<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>, GuildError>> GetGuildIds(
        IReadOnlyCollection<Pid> playerIds
    );

    /// <summary>Takes back a player's wish to join.</summary>
    public abstract Task<Result<GuildError>> PlayerRequestGuildCancel(Pid playerId, GuildId guildId);

    public abstract Task<Result<List<GuildJoinInfo<GuildId>>, GuildError>> PlayerRequestsSentFull(Pid playerId);

    public abstract Task<Result<List<GuildJoinInfo<GuildId>>, GuildError>> PlayerInvitesReceivedFull(Pid playerId);

    /// <summary>Takes back an invitation.</summary>
    public abstract Task<Result<GuildError>> GuildInvitePlayerCancel(GuildId guildId, Pid playerId);

    public abstract Task<Result<List<GuildJoinInfo<Pid>>, GuildError>> GuildInvitesSentFull(GuildId guildId);

    public abstract Task<Result<List<GuildJoinInfo<Pid>>, GuildError>> GuildRequestsReceivedFull(GuildId guildId);

    /// <param name="customFields">What a guild must have, by the names of its fields.</param>
    /// <param name="customRanges">Between which numbers a field must lie.</param>
    public abstract Task<Result<IReadOnlyList<GuildBlob>, GuildError>> Search(
        string? search,
        int? limit,
        int? offset,
        IReadOnlyDictionary<string, string> customFields,
        IReadOnlyDictionary<string, int[]> customRanges
    );

    /// <summary>Guilds that may suit the player who is logged in.</summary>
    public abstract Task<Result<IReadOnlyList<GuildBlob>, GuildError>> RecommendedGuilds(int limit, int offset);
}
