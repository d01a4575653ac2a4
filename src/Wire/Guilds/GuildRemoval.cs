using Brisko.Core.Util;

namespace Lexaloo.Wire;

/// <summary>How a player without a club learns that one has removed him. Who left by himself is told nothing.</summary>
public static class GuildRemoval
{
    private const string Start = "removed from ";

    public static string Describe(GuildId? guild) => guild is { } id ? $"{Start}{id}" : "";

    public static bool IsFrom(GuildId guild, string? description) => description == $"{Start}{guild}";
}
