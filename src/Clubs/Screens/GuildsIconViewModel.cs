/*
 * Offers a club's own shield and, where leagues are on, the league shield behind it. The club is
 * handed over on initialization; pictures and tier are worked out from it on reading, so an update
 * of that club's data only has to raise a notification.
 */
namespace Lexaloo.Clubs;

/// <summary>The shield of a club.</summary>
public sealed class GuildsIconViewModel : ViewModelBase, IEventSubscriber<GuildMetaUpdatedEvent>
{
    private GuildModel? _guild;

    public ExternalTextureRef? IconImage => _guild is null ? null : GuildsUIManager.ShieldOf(_guild.GuildIcon);

    /// <summary>Whether the club stands in a league, whose shield lies behind its own.</summary>
    public bool UseLeagueShield => LeagueShieldBase is not null && ModelRoot.GuildsLeaderboardManager.IsEnabled.Value;

    public AssetRef<object>? LeagueShieldBase => GuildsLeaderboardUtils.GetTierAsset(Tier, "shield_base");

    public AssetRef<object>? LeagueShieldRibbon => GuildsLeaderboardUtils.GetTierAsset(Tier, "shield_ribbon");

    private string? Tier => _guild?.Meta.GuildLeaderboard?.Tier;

    public void OnEvent(GuildMetaUpdatedEvent eventData)
    {
        // Updates of other clubs are ignored, which matters where many shields are shown at once.
        if (eventData.GuildId == _guild?.GuildId)
            NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The first item must be a club or null. Null gives no picture and a null tier. It is set
        // before the base initializes, so anything read from there on sees the new club.
        _guild = (GuildModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildMetaUpdatedEvent>(this);
        NotifyEverything();
    }
}
