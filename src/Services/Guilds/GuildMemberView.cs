using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <param name="Roles">Also those that only the app knows.</param>
/// <param name="JoinDate">In seconds of Unix time.</param>
public sealed record GuildMemberView(Pid PlayerId, IReadOnlyList<string> Roles, long JoinDate)
{
    internal static GuildMemberView Parse(Dictionary<string, object?> json) =>
        new(
            new Pid(CollectionsUtil.GetStringOrThrow(json, "playerId")),
            [.. CollectionsUtil.GetListOrDefault<object?>(json, "roles").OfType<string>()],
            CollectionsUtil.GetLong(json, "joinDate")
        );
}
