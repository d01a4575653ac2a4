using System.Globalization;

namespace Lexaloo.Wire;

/// <summary>Reads which package each place of a leaderboard wins.</summary>
public static class RankRewards
{
    /// <param name="text">As in "[first, second:2, last]", where "second" is for two places.</param>
    /// <returns>A package for each place, the first one first; nothing for the others.</returns>
    public static IReadOnlyList<string> Parse(string? text)
    {
        var plain = (text ?? "").Replace("\"", "").Replace(" ", "");
        if (plain is ['[', .. var inner, _])
            plain = inner;
        return
        [
            .. from piece in plain.Split(',', StringSplitOptions.RemoveEmptyEntries)
            let parts = piece.Split(':')
            let count = parts.Length == 1 ? 1
            : int.TryParse(parts[1], CultureInfo.InvariantCulture, out var number) ? number
            : 0
            from package in Enumerable.Repeat(parts[0], Math.Clamp(count, 0, MostPlaces))
            select package,
        ];
    }

    // No table is longer.
    private const int MostPlaces = 1000;
}
