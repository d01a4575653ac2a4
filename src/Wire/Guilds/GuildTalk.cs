using System.Globalization;
using Brisko.Core.Util;

namespace Lexaloo.Wire;

/// <summary>The conversation of a club.</summary>
public static class GuildTalk
{
    private const string Start = "guild_";
    private const string End = "_conversation";

    /// <returns>None without a club.</returns>
    public static string? IdOf(GuildId guild) => guild.Value > 0 ? $"{Start}{guild}{End}" : null;

    /// <returns>None when it is a conversation of another kind.</returns>
    public static GuildId? GuildOf(string id) =>
        id.StartsWith(Start, StringComparison.Ordinal)
        && id.EndsWith(End, StringComparison.Ordinal)
        && id.Length > Start.Length + End.Length
        && long.TryParse(id[Start.Length..^End.Length], NumberStyles.None, CultureInfo.InvariantCulture, out var number)
        && number > 0
        && IdOf(new GuildId(number)) == id
            ? new GuildId(number)
            : null;
}
