using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Guilds;

/// <summary>A guild as lists show it, without its members.</summary>
/// <param name="Meta">What the app keeps there.</param>
public sealed record GuildBlob(
    GuildId GuildId,
    GuildAttributes Attributes,
    IReadOnlyDictionary<string, object?> ExtendedAttributes,
    IReadOnlyDictionary<string, object?> Meta
)
{
    internal static GuildBlob Parse(Dictionary<string, object?> json) =>
        new(
            new GuildId(CollectionsUtil.GetStringOrThrow(json, "guildId")),
            GuildAttributes.Parse(CollectionsUtil.GetDictionaryOrDefault(json, "attributes")),
            CollectionsUtil.GetDictionaryOrDefault(json, "extendedAttributes"),
            CollectionsUtil.GetDictionaryOrDefault(json, "meta")
        );
}
