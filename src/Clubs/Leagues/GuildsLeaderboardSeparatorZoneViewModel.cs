/*
 * Labels the line between clubs in a league from one zone: its direction picks the text, its tier
 * fills it in, and without a zone the text is empty.
 */
namespace Lexaloo.Clubs;

/// <summary>The line in a league over which clubs rise or fall.</summary>
public sealed class GuildsLeaderboardSeparatorZoneViewModel : ViewModelBase
{
    private GuildsLeaderboardEntry.Zone? _zone;

    public bool ShouldShowPromotionZone => _zone?.IsUp == true;

    public string Description =>
        _zone is null
            ? ""
            : LocMain.Text(
                _zone.IsUp ? "guilds_leaderboard_promotion_zone" : "guilds_leaderboard_demotion_zone",
                GuildsLeaderboardUtils.GetShortTier(_zone.Tier)
            );

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Must be set before NotifyEverything, as both properties read it. Another type in first
        // place throws.
        _zone = (GuildsLeaderboardEntry.Zone)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
