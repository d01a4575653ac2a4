namespace Lexaloo.People;

/// <summary>Of the covered bonus squares of each kind, the player's share; none where there are none.</summary>
/// <param name="HasOpponent">The rest is that of another player, who is shown beside.</param>
public sealed record BonusTileBarStatsModel(
    float? DlPlayed,
    float? TlPlayed,
    float? DwPlayed,
    float? TwPlayed,
    bool HasOpponent = false
)
{
    public static BonusTileBarStatsModel Between(BonusTilesResponse? mine, BonusTilesResponse? theirs)
    {
        return new(
            Share(static shares => shares.DlPlayed),
            Share(static shares => shares.TlPlayed),
            Share(static shares => shares.DwPlayed),
            Share(static shares => shares.TwPlayed),
            HasOpponent: true
        );

        float? Share(Func<BonusTilesResponse, float> kind) =>
            (mine is null ? 0 : kind(mine), theirs is null ? 0 : kind(theirs)) switch
            {
                (0, 0) => null,
                var (share, _) => share,
            };
    }
}
