using System.Globalization;

namespace Lexaloo.Common.Players;

/// <summary>What a player is called who may have given a name of his own. He wrote it himself, so it may be anything.</summary>
public static class PersonName
{
    /// <param name="playerName">For who has given none.</param>
    /// <returns>Never empty.</returns>
    public static string Full(string? first, string? last, string? playerName)
    {
        var name = $"{first} {last}".Trim();
        return name.Length > 0 ? name
            : !string.IsNullOrEmpty(playerName) ? playerName
            : " ";
    }

    /// <summary>With one letter of the last name, as others see it.</summary>
    public static string Shorten(string fullName) =>
        fullName.Split(' ') is [{ Length: > 0 } first, .., var last]
            ? last.Length > 0
                ? $"{first} {ShortenLast(last)}"
                : first
            : fullName;

    /// <returns>That letter, of the last one of several names.</returns>
    public static string ShortenLast(string last) =>
        last.Trim().Split(' ')[^1] is { Length: > 0 } name ? $"{StringInfo.GetNextTextElement(name)}." : "";
}
