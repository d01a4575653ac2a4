using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What letters and rows count on a day, the same for all players.</summary>
internal static class PuzzleBoard
{
    public const int Letters = 5;
    public const int Rows = 6;

    /// <summary>Three stars until the second row, two until the fourth.</summary>
    private static readonly int[] StarThresholds = [1, 3];

    /// <param name="rows">With the one that a player has bought.</param>
    public static GuildsDailyPuzzleBoardData Of(DateTimeOffset day, string word, int rows)
    {
        var chance = new Random((int)(day.ToUnixTimeSeconds() / TimeSpan.SecondsPerDay));
        return new()
        {
            Letters = Letters,
            Guesses = rows,
            WinningWord = word,
            BonusLetterTiles = [.. Enumerable.Range(0, rows).Select(_ => MakeBonuses(chance))],
            BonusWordTiles = [.. Enumerable.Range(0, rows).Select(BonusOf)],
            StarGuessThresholds = [.. StarThresholds],
        };
    }

    /// <param name="row">The one that solved it.</param>
    public static int StarsFor(int row) => StarThresholds.Count(threshold => row <= threshold) + 1;

    /// <summary>One or two letters of a row count more.</summary>
    private static List<StringEnum<GuildsDailyPuzzleBonusTile>> MakeBonuses(Random chance)
    {
        var row = Enumerable.Repeat(GuildsDailyPuzzleBonusTile.None.WrapStringEnum(), Letters).ToList();
        for (var left = chance.Next(1, 3); left > 0; left--)
            row[chance.Next(Letters)] = (
                chance.Next(2) == 0 ? GuildsDailyPuzzleBonusTile.DL : GuildsDailyPuzzleBonusTile.TL
            ).WrapStringEnum();
        return row;
    }

    private static StringEnum<GuildsDailyPuzzleBonusWordTile> BonusOf(int row) =>
        (
            row <= StarThresholds[0] ? GuildsDailyPuzzleBonusWordTile.TW
            : row <= StarThresholds[1] ? GuildsDailyPuzzleBonusWordTile.DW
            : GuildsDailyPuzzleBonusWordTile.None
        ).WrapStringEnum();
}
