using System.Globalization;

namespace Lexaloo.Wire;

/// <summary>Reads which package each place of a leaderboard wins, the best one first.</summary>
public static class RankRewards
{
    // No table is longer.
    private const int MostPlaces = 1000;

    /// <param name="leastPoints">As in "first:1000, second:300": who has fewer gets the next smaller package.</param>
    /// <param name="rank">0 for the first place.</param>
    /// <returns>None for a place that wins nothing.</returns>
    public static string? Find(string? text, string? leastPoints, int rank, long points)
    {
        var packages = Parse(text);
        if (packages.ElementAtOrDefault(rank) is not { } wanted)
            return null;
        var least = (leastPoints ?? "")
            .Split(',', StringSplitOptions.TrimEntries)
            .Select(static piece => piece.Split(':'))
            .Where(static parts => parts.Length == 2)
            .ToDictionary(
                static parts => parts[0],
                static parts => long.TryParse(parts[1], CultureInfo.InvariantCulture, out var number) ? number : 0
            );
        return packages
            .Distinct()
            .SkipWhile(package => package != wanted)
            .FirstOrDefault(package => points >= least.GetValueOrDefault(package));
    }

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
