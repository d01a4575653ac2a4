using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>What everybody sees of a guild. What is missing hasn't changed.</summary>
/// <param name="InviteStatus">"OPEN", "CLOSED" or "SECRET".</param>
public sealed record GuildAttributes(
    string? Name,
    string? Description,
    string? InviteStatus,
    int? MemberCount,
    int? AdditionalMaxMembers,
    int? Level
)
{
    internal static GuildAttributes Parse(Dictionary<string, object?> json) =>
        new(
            CollectionsUtil.GetString(json, "name"),
            CollectionsUtil.GetString(json, "description"),
            CollectionsUtil.GetString(json, "inviteStatus"),
            CollectionsUtil.GetNullableInt(json, "memberCount"),
            CollectionsUtil.GetNullableInt(json, "additionalMaxMembers"),
            CollectionsUtil.GetNullableInt(json, "level")
        );
}
