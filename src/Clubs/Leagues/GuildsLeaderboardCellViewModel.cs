/*
 * Presents one club's row on a league board, with its name, score, place, medal and prizes. The
 * row keeps only its entry; the club is looked up by id and the prizes by tier and place on each
 * read, so they follow what the managers hold. Clicks lead to the club's preview or open the prize
 * tooltip.
 */
using Lexaloo.Store;

namespace Lexaloo.Clubs;

/// <summary>A club in its league.</summary>
public sealed class GuildsLeaderboardCellViewModel : ViewModelBase
{
    private GuildsLeaderboardEntry.Club? _entry;

    /// <summary>
    /// The board's player id carries the club's id here. A club not known to the manager gives
    /// null, and the name is then empty.
    /// </summary>
    public GuildModel? Guild => _entry is null ? null : ModelRoot.GuildsManager.GetGuild(new(_entry.Place.Vrid.Value));

    public string GuildName => Guild?.Name ?? "";

    public long Score => _entry?.Place.Score ?? 0;

    /// <summary>From 1.</summary>
    public int Rank => (_entry?.Rank ?? 0) + 1;

    /// <summary>For the first three.</summary>
    public AssetRef<object>? Medal => _entry is null ? null : LeaderboardsUtils.GetScoreImageForIndex(_entry.Rank);

    public bool HasMedal => Medal is not null;

    public bool IsCurrentGuild => Guild is { } guild && guild == ModelRoot.GuildsManager.CurrentGuild;

    /// <summary>What each member gets for the place.</summary>
    public long Coins => Rewards.GetValueOrDefault(EconomyManager.GuildsCoin)?.Quantity ?? 0;

    public bool HasCoins => Coins > 0;

    /// <summary>
    /// A prize with a roll definition counts as a box; if there are several, the first one found
    /// gives the picture.
    /// </summary>
    public IAssetRef<object>? BoxImage =>
        Rewards.Values.FirstOrDefault(static reward => reward.RollDefinition is not null) is { } box
            ? ModelRoot.MysteryBoxManager.GetIconAsset(box.Thumbnail)
            : null;

    public bool HasBox => BoxImage is not null;

    public TooltipData RewardTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>What each member gets for the place, line by line.</summary>
    public IReadOnlyList<TooltipListData> RewardInfoTooltipMainListData => GuildsLeaderboardUtils.Explain(Rewards);

    /// <summary>
    /// The entry's rank counts from 0, so the second place asks for index 1 although Rank shows 2.
    /// Without an entry the tier is null and there are no prizes.
    /// </summary>
    private IReadOnlyDictionary<string, GuildLeaderboardRewardTierRankData> Rewards =>
        ModelRoot.GuildsLeaderboardManager.GetRewards(_entry?.Tier, _entry?.Rank ?? 0);

    public void OnCellClick()
    {
        if (Guild is not { } guild)
            return;
        // The entry cannot be null here, since Guild is null without it.
        GuildsLeaderboardTaxonomy.TrackLeaderboardRankClicked(guild.GuildId, _entry!.Place.Rank);
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.ClubsPreview,
            new ClubsNavigationRouteParameters { GuildId = guild.GuildId }
        );
    }

    public void OnRewardClick()
    {
        GuildsLeaderboardTaxonomy.TrackLeaderboardRewardClicked();
        RewardTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(RewardTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _entry = (GuildsLeaderboardEntry.Club)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
