using Newtonsoft.Json;

namespace Lexaloo.Wire;

/// <summary>The opponents of a sequence of solo ladders, and what can be won from them. Those of a kind take turns.</summary>
public sealed class SoloTheme : IBackendRow
{
    /// <summary>How many opponents a ladder has.</summary>
    public const int LadderLength = 5;

    public string Id { get; set; } = "";

    /// <summary>One ladder for a weekend; else some for four weeks.</summary>
    public bool IsFlash { get; set; }

    /// <summary>For the last opponent of each ladder.</summary>
    [PackageId]
    public string LadderPrize { get; set; } = "";

    /// <summary>For half of a ladder's stars; none on weekends.</summary>
    [PackageId]
    public string HalfPrize { get; set; } = "";

    /// <summary>For all stars of a ladder.</summary>
    [PackageId]
    public string StarPrize { get; set; } = "";

    /// <summary>Blank tiles in the bag beyond the usual ones.</summary>
    public int MoreBlanks { get; set; }

    /// <summary>From the weakest to the strongest.</summary>
    public SoloOpponent[] Opponents { get; set; } = [];

    /// <summary>The packages for numbers of stars, over all ladders.</summary>
    [JsonIgnore]
    public IEnumerable<(int Stars, string Package)> Prizes
    {
        get
        {
            const int stars = LadderLength * SoloOpponent.MostStars;
            for (var done = 0; done < Opponents.Length * SoloOpponent.MostStars; done += stars)
            {
                if (HalfPrize.Length > 0)
                    yield return (done + stars / 2, HalfPrize);
                yield return (done + stars, StarPrize);
            }
        }
    }

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Opponents.Length == 0 || Opponents.Length % LadderLength != 0
            ? $"the theme {Id} has {Opponents.Length} opponents, but ladders have {LadderLength}"
        : Array.FindIndex(Opponents, static opponent => !opponent.HasRisingStars) is >= 0 and var place
            ? $"the opponent {place + 1} of {Id} needs points for three stars, each more than the last"
        : null;
}
