using System.Globalization;

namespace Lexaloo.Wire;

/// <summary>Reads which package each place of a leaderboard wins.</summary>
public static class RankRewards
{
    // No table is longer.
    private const int MostPlaces = 1000;

    /// <param name="text">As in "[first, second:2, last]", where "second" is for two places.</param>
    /// <returns>A package for each place, the first one first; nothing for the others.</returns>
    public static IReadOnlyList<string> Parse(string? text)
    {
        var plain = (text ?? "").Replace("\"", "").Replace(" ", "");
        if (plain.StartsWith('['))
            plain = plain[1..Math.Max(1, plain.Length - 1)];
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
}
