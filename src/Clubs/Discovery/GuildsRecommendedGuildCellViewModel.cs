namespace Lexaloo.Clubs;

/// <summary>A club in a list, a tap away from more about it.</summary>
public sealed class GuildsRecommendedGuildCellViewModel
    : ViewModelBase,
        IEventSubscriber<GuildModifiedEvent>,
        IEventSubscriber<PackagesUpdatedEvent>
{
    public GuildModel? Guild { get; private set; }

    public string GuildName => Guild?.Name ?? "";

    public string Members => Guild is { } guild ? GuildTexts.MembersOf(guild, ModelRoot.GuildsManager) : "";

    public bool HasJoinGift => ModelRoot.GuildsUIManager.ShouldGrantJoinReward;

    /// <summary>The coins for a player's first club.</summary>
    public string JoinGift => $"+{ModelRoot.GuildsUIManager.JoinCoinReward}";

    public void OnCellPressed()
    {
        if (Guild is not { } guild)
            return;
        GuildsTaxonomy.TrackDiscoverGuildClick(guild.GuildId);
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.ClubsPreview,
            new ClubsNavigationRouteParameters { GuildId = guild.GuildId }
        );
    }

    public void OnEvent(GuildModifiedEvent eventData)
    {
        if (eventData.GuildId == Guild?.GuildId)
            NotifyEverything();
    }

    public void OnEvent(PackagesUpdatedEvent eventData) => NotifyPropertyChanged(nameof(HasJoinGift));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        Guild = (GuildModel)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<GuildModifiedEvent>(this);
        Events.Add<PackagesUpdatedEvent>(this);
        NotifyEverything();
    }
}
