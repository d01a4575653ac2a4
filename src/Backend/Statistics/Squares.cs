using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>How many squares with a bonus were covered: double and triple letters, double and triple words.</summary>
internal sealed record Squares(int Dl, int Tl, int Dw, int Tw)
{
    public static Squares Sum(IEnumerable<Squares> all) =>
        all.Aggregate(new Squares(0, 0, 0, 0), (sum, one) =>
            new Squares(sum.Dl + one.Dl, sum.Tl + one.Tl, sum.Dw + one.Dw, sum.Tw + one.Tw)
        );

    /// <summary>The part of each kind that was covered by these moves and not by the others'.</summary>
    public BonusTilesResponse ShareAgainst(Squares others) =>
        new()
        {
            DlPlayed = Share(Dl, others.Dl),
            TlPlayed = Share(Tl, others.Tl),
            DwPlayed = Share(Dw, others.Dw),
            TwPlayed = Share(Tw, others.Tw),
        };

    private static float Share(int own, int others) => own == 0 ? 0 : (float)own / (own + others);
}
