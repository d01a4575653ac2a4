/*
 * Shows one club: the one whose id comes in the route parameters, or else the player's current
 * club. InitializeInternal subscribes to the events and picks the source. With an id, Fetch then
 * fills in the club, its member rows and its standing step by step. Most properties are computed
 * from Guild and the managers when read, so new data reaches the view through NotifyEverything.
 * The dialog closes when the player's club changes in a way that concerns it, or after a refused
 * fetch has been told.
 */
using Brisko.Core.Util;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>All about a club: what it says of itself, how it stands, and who is in it. One leaves the own club here.</summary>
public sealed class GuildPreviewViewModel
    : DialogViewModelBase,
        IEventSubscriber<GuildModifiedEvent>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    /// <summary>
    /// True while Leave runs, so that OnLeavePressed ignores further presses until the answer has
    /// come.
    /// </summary>
    private readonly Observable<bool> _isLeaving = new(false);
    /// <summary>
    /// Set when TweenInComplete shows the hint and cleared by the next press on edit, so one
    /// showing yields at most one tracked click.
    /// </summary>
    private bool _hasSeenEditHint;
    /// <summary>
    /// Filled by Fetch. For the current club, Standing reads the leaderboard manager instead.
    /// </summary>
    private LeaderboardUserModel? _otherStanding;

    public GuildModel? Guild { get; private set; }

    public bool IsDataLoaded => Guild is not null;

    /// <summary>Who plays there isn't known yet.</summary>
    public bool AreMembersAwaited { get; private set; }

    public string GuildName => Guild?.Name ?? "";

    public string Description => Guild?.Description ?? "";

    public bool ShouldShowDescription => Description != "";

    public string Members => Guild is { } guild ? GuildTexts.MembersOf(guild, ModelRoot.GuildsManager) : "";

    public LocKey? Door => Guild is { } guild ? GuildsUtils.GetLocKeyForInviteStatus(guild.InviteStatus) : null;

    public string Country => GuildTexts.CountryOf(Guild?.CountryCode);

    public string TierDisplayName =>
        GuildsLeaderboardUtils.GetFormattedLeagueAndTier(Guild?.Meta.GuildLeaderboard?.Tier);

    public bool ShouldShowLeaderboardInfo =>
        ModelRoot.GuildsLeaderboardManager.IsEnabled.Value && TierDisplayName != "";

    /// <summary>It comes late, where the league stands already.</summary>
    public bool HasStanding => Standing is not null;

    /// <summary>From 1.</summary>
    public long Rank => (Standing?.Rank ?? 0) + 1;

    /// <summary>Of this week.</summary>
    public long TrophyCount => Standing?.Score ?? 0;

    /// <summary>
    /// The order matters: ShouldShowCtaButton is false while Guild is null, so FriendsIn is asked
    /// only about a known club.
    /// </summary>
    public bool ShouldShowFriendRow => ShouldShowCtaButton && ModelRoot.GuildsManager.FriendsIn(Guild!).Count > 0;

    /// <summary>Those whom the player doesn't meet elsewhere in his own club.</summary>
    public IReadOnlyList<GuildsMemberCellModel> Players { get; private set; } = [];

    /// <summary>
    /// Compares references, as GuildModel defines no equality of its own. It holds because the
    /// manager keeps a single model for each club.
    /// </summary>
    public bool IsCurrentGuild => Guild is not null && Guild == ModelRoot.GuildsManager.CurrentGuild;

    public bool ShouldShowCtaButton => Guild is not null && !IsCurrentGuild;

    public bool CanEdit => IsCurrentGuild && ModelRoot.GuildsManager.IsCurrentGuildLeader;

    /// <summary>Whoever leads a club learns at the first look that he can change it.</summary>
    public TooltipData EditTooltipAction { get; private set; } = TooltipData.Hide;

    private LeaderboardUserModel? Standing =>
        IsCurrentGuild ? ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardUserModel : _otherStanding;

    public void OnEditPressed()
    {
        if (_hasSeenEditHint)
            GuildsTaxonomy.TrackEditFTUEClicked();
        _hasSeenEditHint = false;
        ModelRoot.DialogManager.SpawnDialogWithData<GuildsProfileEditViewModel>();
    }

    public void OnDiscoverPressed() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsOthers);

    public void OnMoreInfoPressed()
    {
        GuildsTaxonomy.TrackMoreInfoButtonPressed();
        ModelRoot.GuildsUIManager.ShowIntroSlides();
    }

    public void OnReportPressed() => ModelRoot.DialogManager.SpawnDialogWithData<GuildsReportScreenViewModel>(Guild);

    public void OnLeavePressed()
    {
        if (!_isLeaving.Value)
            Leave().DoNotAwait(Log<GuildPreviewViewModel>.Instance);
    }

    /// <summary>
    /// The event is sent for whatever club has changed, hence the comparison of ids.
    /// </summary>
    public void OnEvent(GuildModifiedEvent eventData)
    {
        if (eventData.GuildId == Guild?.GuildId)
            NotifyEverything();
    }

    /// <summary>The player has joined a club, or is no longer in this one.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData)
    {
        // Joining closes the dialog whichever club it shows, leaving only when it shows the club
        // left. With club 7 shown, a change from 7 to none closes it, one from 5 to none doesn't.
        if (eventData.NewGuildId is not null || eventData.OldGuildId == Guild?.GuildId)
            Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GuildModifiedEvent>(this);
        Events.Add<GuildsIdChangedEvent>(this);
        // The own club's standing can change while the dialog is open, and Rank and TrophyCount
        // read it afresh.
        Events.Add(NotifyEverything, ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardObservable);
        // With an id, a club already known is shown at once if HasUpdatedData says that more than
        // single changes have come, and is fetched anyway. Without an id nothing is fetched, so
        // Players stays empty and no members are awaited.
        if (data.FirstOrDefault() is ClubsNavigationRouteParameters { GuildId: { } id })
        {
            // The list has shown most of it.
            Guild = ModelRoot.GuildsManager.GetGuild(id) is { HasUpdatedData: true } seen ? seen : null;
            // Must be set before Fetch starts, since ShowMembers clears it and Fetch runs on this
            // call until its first real wait.
            AreMembersAwaited = true;
            Fetch(id).DoNotAwait(Log<GuildPreviewViewModel>.Instance);
        }
        else
            Guild = ModelRoot.GuildsManager.CurrentGuild;
        NotifyEverything();
    }

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        // Only the leader of the current club gets the hint, and only while the manager still
        // wants it shown.
        if (!CanEdit || !ModelRoot.GuildsUIManager.ShouldShowEditTooltip)
            return;
        ModelRoot.GuildsUIManager.Seen.HasSeenEditTooltip.Value = true;
        _hasSeenEditHint = true;
        GuildsTaxonomy.TrackEditFTUEViewed();
        EditTooltipAction = TooltipData.Show();
        NotifyPropertyChanged(nameof(EditTooltipAction));
    }

    private async Task Fetch(GuildId id)
    {
        // A club that turns somebody down doesn't tell him.
        if (ModelRoot.GuildsManager.HasJoinRequests)
            ModelRoot.GuildsManager.FetchCurrentUserRequestsAsync().DoNotAwait(Log<GuildPreviewViewModel>.Instance);
        try
        {
            // The local variable keeps the fetched club for the rest of the method, whatever
            // becomes of the property.
            var guild = Guild = await ModelRoot.GuildsManager.FetchGuildFullAsync(id);
            NotifyEverything();
            var boards = ModelRoot.GuildsLeaderboardManager;
            // Both requests start here and are awaited only after the players have come, so the
            // three overlap instead of queueing.
            var (standing, members) = (
                boards.FetchGuildStandingAsync(guild),
                boards.FetchGuildMemberLeaderboardAsync(guild)
            );
            await ModelRoot.GuildsManager.FetchPlayersInGuildAsync(guild);
            // The dialog may have been closed during the wait, and then nothing more is shown.
            if (!this.IsAlive())
                return;
            // The members show at once, their trophies when the boards have come.
            ShowMembers(guild, null);
            // Nothing is notified here: the new rank appears with the ShowMembers call that
            // follows the board.
            _otherStanding = await standing;
            var board = await members;
            if (this.IsAlive())
                ShowMembers(guild, board);
        }
        catch (GuildErrorException e)
        {
            // Only refusals from the back end end up here. The player reads the message first, and
            // the dialog closes after it.
            Log<GuildPreviewViewModel>.Warn(e, "Error fetching guild preview data");
            if (!this.IsAlive())
                return;
            await ModelRoot.GuildsUIManager.TellRefusal(e).UntilClosed();
            if (this.IsAlive())
                Close();
        }
    }

    /// <summary>
    /// Called twice by Fetch: with null for rows without a board, then with the board. Each call
    /// replaces the whole list.
    /// </summary>
    private void ShowMembers(GuildModel guild, LeaderboardModel? board)
    {
        AreMembersAwaited = false;
        Players = GuildsMemberCellModel.AllOf(
            guild,
            ModelRoot.GuildsUIManager.GetGuildMembersSortedByAchievement(guild),
            board
        );
        NotifyEverything();
    }

    private async Task Leave()
    {
        // Released at the end of the method, also when leaving is refused, so the player can try
        // again.
        using var leaving = _isLeaving.Begin();
        try
        {
            // Success doesn't close the dialog here; that is left to the handler of
            // GuildsIdChangedEvent.
            await KeepUntil(ModelRoot.GuildsUIManager.LeaveCurrentGuild());
        }
        catch (GuildErrorException e)
        {
            ModelRoot.GuildsUIManager.TellRefusal(e);
        }
    }
}
