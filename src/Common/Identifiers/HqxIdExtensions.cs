using System.Diagnostics.CodeAnalysis;

namespace Lexaloo.Common.Identifiers;

public static class HqxIdExtensions
{
    public static bool IsEmpty([NotNullWhen(false)] this HqxId? id) => id is null || id.Value.IsEmpty();

    [return: NotNullIfNotNull(nameof(ids))]
    public static HqxId[]? ToHqxIds(this long[]? ids) =>
        ids is null ? null : Array.ConvertAll(ids, static id => new HqxId(id));
}
