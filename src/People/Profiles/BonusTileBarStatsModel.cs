namespace Lexaloo.People;

/// <summary>Of the covered bonus squares of each kind, the player's share; none where there are none.</summary>
public sealed record BonusTileBarStatsModel(float? DlPlayed, float? TlPlayed, float? DwPlayed, float? TwPlayed)
{
    public static BonusTileBarStatsModel Between(BonusTilesResponse? mine, BonusTilesResponse? theirs)
    {
        return new(
            Share(static shares => shares.DlPlayed),
            Share(static shares => shares.TlPlayed),
            Share(static shares => shares.DwPlayed),
            Share(static shares => shares.TwPlayed)
        );

        float? Share(Func<BonusTilesResponse, float> kind) =>
            (mine is null ? 0 : kind(mine), theirs is null ? 0 : kind(theirs)) switch
            {
                (0, 0) => null,
                var (share, _) => share,
            };
    }
}
