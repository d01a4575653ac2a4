namespace Lexaloo.Clubs;

/// <summary>The people of the player's club: who wants to come in, and who is there.</summary>
public sealed class GuildsMemberListViewModel
    : ViewModelBase,
        IEventSubscriber<GuildMemberListUpdatedEvent>,
        IEventSubscriber<GuildBecameFullEvent>,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<DidNavigateEvent>
{
    public IReadOnlyList<GuildsMemberSectionModel> Sections { get; private set; } = [];

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    public void OnEvent(GuildMemberListUpdatedEvent eventData)
    {
        if (eventData.GuildId == Guilds.CurrentGuild?.GuildId)
            UpdateSections();
    }

    public void OnEvent(GuildBecameFullEvent eventData)
    {
        if (Object.IsActive)
            ModelRoot.DialogManager.SpawnStandardDialog("ClubsFullDialog");
    }

    /// <summary>Whoever asks is shown once he is known by name.</summary>
    public void OnEvent(UsersUpdatedEvent eventData) => UpdateSections();

    public void OnEvent(DidNavigateEvent eventData) => TakeNoteOfRequests();

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildMemberListUpdatedEvent>(this);
        Events.Add<GuildBecameFullEvent>(this);
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<DidNavigateEvent>(this);
        Events.Add(
            UpdateSections,
            Guilds.HasValidCurrentGuildObservable,
            Guilds.CurrentGuildRequests,
            Guilds.IsCurrentGuildLeaderObservable,
            Guilds.IsCurrentGuildOfficerObservable,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildMemberLeaderboardObservable
        );
        UpdateSections();
        FetchRequests();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        TakeNoteOfRequests();
        if (IsInitialized)
            FetchRequests();
    }

    private void FetchRequests()
    {
        if (Object.IsActive)
            ModelRoot.GuildsUIManager.FetchJoinRequests().DoNotAwait(Log<GuildsMemberListViewModel>.Instance);
    }

    private void UpdateSections()
    {
        Sections = Guilds.CurrentGuild is { } guild ? [.. MakeSections(guild)] : [];
        NotifyPropertyChanged(nameof(Sections));
        TakeNoteOfRequests();
    }

    private static IEnumerable<GuildsMemberSectionModel> MakeSections(GuildModel guild)
    {
        if (ModelRoot.GuildsUIManager.ShouldRenderClubHubInviteButton)
            yield return new(GuildsMemberSectionType.Invite, "", [true]);
        if (Guilds.CurrentGuildRequests.Count > 0)
            yield return new(
                GuildsMemberSectionType.Requests,
                $"{Guilds.CurrentGuildRequests.Count}",
                [
                    .. Guilds.CurrentGuildRequests.Select(static request => new GuildChatJoinRequestUIModel(
                        request.Id,
                        ModelRoot.UserManager.GetUser(request.Id),
                        request.CreatedTimestamp
                    )),
                ]
            );
        yield return new(
            GuildsMemberSectionType.Members,
            GuildTexts.MembersOf(guild, Guilds),
            GuildsMemberCellModel.AllOf(
                guild,
                ModelRoot.GuildsUIManager.GetGuildMembersSortedByAchievement(guild),
                ModelRoot.GuildsLeaderboardManager.CurrentGuildMemberLeaderboard
            )
        );
    }

    /// <summary>Requests that the player sees here are no news any more.</summary>
    private void TakeNoteOfRequests()
    {
        if (IsInitialized && Object.IsActive && ModelRoot.GuildsUIManager.IsCurrentRouteOnClubsTab())
            ModelRoot.GuildsUIManager.UpdateLastSeenJoinRequestTimestamp();
    }
}
