/*
 * Builds the page of the player's club as a list of sections: an invite button, join requests and
 * members. UpdateSections makes the whole list anew from the managers' present state, and events
 * and observables of club, requests, role and leaderboard all lead to it. There is no patching of
 * single rows. While the page is seen, each rebuild also marks the requests as seen.
 */
namespace Lexaloo.Clubs;

/// <summary>The people of the player's club: who wants to come in, and who is there.</summary>
public sealed class GuildsMemberListViewModel
    : ClubPageViewModel,
        IEventSubscriber<GuildMemberListUpdatedEvent>,
        IEventSubscriber<GuildBecameFullEvent>,
        IEventSubscriber<UsersUpdatedEvent>
{
    public IReadOnlyList<GuildsMemberSectionModel> Sections { get; private set; } = [];

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    public void OnEvent(GuildMemberListUpdatedEvent eventData)
    {
        // The event may concern another club, whose members aren't shown here.
        if (eventData.GuildId == Guilds.CurrentGuild?.GuildId)
            UpdateSections();
    }

    public void OnEvent(GuildBecameFullEvent eventData)
    {
        if (IsSeen)
            ModelRoot.DialogManager.SpawnStandardDialog("ClubsFullDialog");
    }

    /// <summary>Whoever asks is shown once he is known by name.</summary>
    public void OnEvent(UsersUpdatedEvent eventData) => UpdateSections();

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildMemberListUpdatedEvent>(this);
        Events.Add<GuildBecameFullEvent>(this);
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add(
            UpdateSections,
            Guilds.HasValidCurrentGuildObservable,
            Guilds.CurrentGuildRequests,
            Guilds.IsCurrentGuildLeaderObservable,
            Guilds.IsCurrentGuildOfficerObservable,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildMemberLeaderboardObservable
        );
        // Fills the list at once, without waiting for the first event.
        UpdateSections();
        base.HandleModelRootReady();
    }

    protected override void OnSeen()
    {
        // Marks the requests already listed. Those the fetch brings arrive through
        // CurrentGuildRequests, and the rebuild marks them in turn.
        TakeNoteOfRequests();
        ModelRoot.GuildsUIManager.FetchJoinRequests().DoNotAwait(Log<GuildsMemberListViewModel>.Instance);
    }

    private void UpdateSections()
    {
        // Without a club the list becomes empty, so no members of a former club stay behind.
        Sections = Guilds.CurrentGuild is { } guild ? [.. MakeSections(guild)] : [];
        NotifyPropertyChanged(nameof(Sections));
        TakeNoteOfRequests();
    }

    private static IEnumerable<GuildsMemberSectionModel> MakeSections(GuildModel guild)
    {
        // The single item only gives the section a count of 1 and so one cell; the button needs no
        // data of its own.
        if (ModelRoot.GuildsUIManager.ShouldRenderClubHubInviteButton)
            yield return new(GuildsMemberSectionType.Invite, "", [true]);
        // Left out when nobody asks. Bots go last, and a user not known yet counts as a person:
        // bot, Ann, unknown becomes Ann, unknown, bot, since the sort keeps the order of equals.
        if (Guilds.CurrentGuildRequests.Count > 0)
            yield return new(
                GuildsMemberSectionType.Requests,
                $"{Guilds.CurrentGuildRequests.Count}",
                [
                    .. Guilds
                        .CurrentGuildRequests.Select(static request => new GuildChatJoinRequestUIModel(
                            request.Id,
                            ModelRoot.UserManager.GetUser(request.Id),
                            request.CreatedTimestamp
                        ))
                        .OrderBy(static request => request.User is { IsBot: true }),
                ]
            );
        // Present even when the other sections are missing. AllOf sorts by trophies and then
        // people before bots; because that sort is stable, the order by achievement decides among
        // those still equal.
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
        if (IsSeen)
            ModelRoot.GuildsUIManager.UpdateLastSeenJoinRequestTimestamp();
    }
}
