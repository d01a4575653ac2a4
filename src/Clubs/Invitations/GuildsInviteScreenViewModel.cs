/*
 * Keeps the picks of the invite screen and builds its list from friends, search results and sent
 * invitations. Changes to users, members or search results lead to UpdateSections, which replaces
 * the sections and announces everything, while the rows call back into StateOf and Toggle. Send
 * asks for all picks at once, then drops those who did not fail and opens a dialog for success or
 * failure.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Guilds;

namespace Lexaloo.Clubs;

/// <summary>Here members pick players and invite them into their club. The picks end with the screen.</summary>
public sealed class GuildsInviteScreenViewModel : DialogViewModelBase, IEventSubscriber<GuildsIdChangedEvent>
{
    /// <summary>
    /// In the order of picking. Toggle adds only while the count is below the cap.
    /// </summary>
    private readonly List<UserModel> _selected = [];
    private UserSearchUIManager? _search;
    /// <summary>
    /// The last text reported as finding nobody, so that rebuilding the list for the same text does
    /// not track it again.
    /// </summary>
    private string _notFound = "";
    /// <summary>
    /// While an answer is awaited, this keeps the picks from being toggled and a second sending
    /// from starting.
    /// </summary>
    private bool _isSending;

    [Set, RequireField]
    public TextField SearchInputField { get; set; } = null!;

    public IReadOnlyList<GuildsInviteSectionModel> Sections { get; private set; } = [];

    public int SelectedUsersCount => _selected.Count;

    public int MaxGuildInvites => Guilds.MaxGuildInvites;

    public bool IsInviteButtonEnabled => _selected.Count > 0;

    public bool IsCancelSearchButtonEnabled => SearchText != "";

    /// <summary>Nobody outside of the club has that name.</summary>
    public bool NoUsersFound => SearchText != "" && _search is { IsFetchUserInProgress: false } && !Candidates.Any();

    /// <summary>Somebody may still be found.</summary>
    public bool IsSearching => SearchText != "" && _search is { IsAsking: true } && !Candidates.Any();

    /// <summary>Nobody knows yet: there is no connection.</summary>
    public bool HasFailed => IsSearching && _search!.HasFailed;

    /// <summary>Who has no friends yet can still look for somebody.</summary>
    public bool HasNobody => SearchText == "" && Sections.Count == 0;

    /// <summary>Explains how one invites.</summary>
    public TooltipData InfoTooltipData { get; private set; } = TooltipData.Hide;

    public IReadOnlyDictionary<string, object?> TooltipLocReplacements =>
        new Dictionary<string, object?> { ["number"] = MaxGuildInvites };

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    /// <summary>
    /// Trimmed, so a field with nothing but spaces counts as no search and shows the friends.
    /// </summary>
    private string SearchText => SearchInputField.Text.Trim();

    /// <summary>Strangers who were picked stay in sight when the search has ended.</summary>
    private IEnumerable<UserModel> Candidates =>
        (
            SearchText != ""
                ? _search?.SearchResults ?? []
                : _selected
                    .Except(ModelRoot.UserManager.Friends)
                    .Concat(ModelRoot.UserManager.Friends.Where(static friend => !IsInvited(friend)))
        ).Where(static user => !Guilds.IsPlayerInGuild(user.BriskoAccountId));

    /// <summary>
    /// The order decides. Picked comes before the cap, so with a cap of 5 and 5 picks those five
    /// stay Selected and can be taken back, while others who are not invited become Disabled.
    /// </summary>
    public GuildsInviteCellButtonState StateOf(UserModel user) =>
        _selected.Contains(user) ? GuildsInviteCellButtonState.Selected
        : IsInvited(user) ? GuildsInviteCellButtonState.Invited
        : _selected.Count >= MaxGuildInvites ? GuildsInviteCellButtonState.Disabled
        : GuildsInviteCellButtonState.Default;

    public void Toggle(UserModel user)
    {
        if (_isSending)
            return;
        // Invited and blocked players also reach the else branch, but they are not among the
        // picks, so removing them changes nothing.
        if (StateOf(user) == GuildsInviteCellButtonState.Default)
            _selected.Add(user);
        else
            _selected.Remove(user);
        NotifyEverything();
    }

    public void OnSendPress()
    {
        if (IsInviteButtonEnabled && !_isSending)
            Send().DoNotAwait(Log<GuildsInviteScreenViewModel>.Instance);
    }

    public void OnInfoButtonPressed()
    {
        GuildsTaxonomy.TrackSendInviteInfo("click");
        InfoTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(InfoTooltipData));
        GuildsTaxonomy.TrackSendInviteInfo("view");
    }

    public void OnSearchBarTextValueChanged()
    {
        _search?.Search(SearchInputField.Text);
        // Rebuilt at once, as the text alone already decides between friends and search results;
        // later results come through ResultsChanged.
        UpdateSections();
    }

    public void ClearAndActivateSearchField()
    {
        SearchInputField.Text = "";
        SearchInputField.Select();
    }

    /// <summary>There is nothing to invite into any more.</summary>
    public void OnEvent(GuildsIdChangedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<UsersUpdatedEvent>(UpdateSections);
        Events.Add<GuildMemberListUpdatedEvent>(UpdateSections);
        Events.Add<GuildsIdChangedEvent>(this);
        _search = ModelRoot.UserSearchUIManager;
        // The search manager is shared through ModelRoot, so a text from earlier use is cleared
        // first. Subscribing only afterwards keeps that reset from rebuilding the list, which
        // happens just below anyway.
        _search.Search("");
        _search.ResultsChanged += UpdateSections;
        UpdateSections();
        // Not awaited: the screen opens with the invitations already known and is rebuilt when the
        // fetch ends.
        FetchInvites().DoNotAwait(Log<GuildsInviteScreenViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        // The manager is not owned by this screen and would go on calling it after its end.
        _search?.ResultsChanged -= UpdateSections;
        base.OnDestroyed();
    }

    private static bool IsInvited(UserModel user) => Guilds.InvitedPlayers.ContainsKey(user.BriskoAccountId);

    /// <summary>
    /// Empty sections are left out, which is why HasNobody can go by the number of sections alone.
    /// </summary>
    private IEnumerable<GuildsInviteSectionModel> MakeSections()
    {
        var candidates = Candidates.ToList();
        if (candidates.Count > 0)
            yield return new(GuildsInviteSectionType.Users, candidates);
        // Players whose model is not loaded give null and are dropped by OfType; they appear once
        // FetchInvites has loaded them.
        var invited = Guilds
            .InvitedPlayers.Keys.Select(ModelRoot.UserManager.GetUser)
            .OfType<UserModel>()
            .OrderBy(static user => user.DisplayName, StringComparer.CurrentCultureIgnoreCase)
            .ToList();
        if (SearchText == "" && invited.Count > 0)
            yield return new(GuildsInviteSectionType.SentInvites, invited);
    }

    private void UpdateSections()
    {
        Sections = [.. MakeSections()];
        if (NoUsersFound && SearchText != _notFound)
            GuildsTaxonomy.TrackSearchPlayerNotFoundViewed(_notFound = SearchText);
        NotifyEverything();
    }

    /// <summary>Without an answer the screen shows what it knows.</summary>
    private async Task FetchInvites()
    {
        try
        {
            await Guilds.FetchAllInvitesForCurrentGuildAsync();
            // Asks only for invited players without a model, so it must follow the fetch that
            // fills InvitedPlayers.
            await ModelRoot.UserManager.FetchUsersAndProfilesByVridsAsync(
                Guilds.InvitedPlayers.Keys.Where(static player => ModelRoot.UserManager.GetUser(player) is null),
                UserGroup.Miscellaneous
            );
        }
        catch (GuildErrorException e)
        {
            Log<GuildsInviteScreenViewModel>.Warn(e, "FetchInvitesAsync error");
        }
        // The screen may have closed during the awaits.
        if (this.IsAlive())
            UpdateSections();
    }

    private async Task Send()
    {
        // Tracked before sending, because the search text and the picks are cleared later and
        // would give the wrong source and count.
        GuildsTaxonomy.TrackSendInviteButtonClicked(SearchText == "" ? "friend_list" : "search_list", _selected.Count);
        _isSending = true;
        var picked = _selected.ToList();
        var failed = await Guilds.InvitePlayersToGuildAsync([.. picked.Select(static user => user.BriskoAccountId)]);
        // Counted from the invitations listed after the answer, not from the number asked: with 4
        // picks, no failure and 3 of them listed, the dialog says 3.
        var invited = picked.Count(IsInvited);
        _isSending = false;
        if (!this.IsAlive() || !Guilds.IsInGuild)
            return;
        // Whom no invitation has reached can be asked again.
        _selected.RemoveAll(user => !failed.ContainsKey(user.BriskoAccountId));
        // Emptied before the rebuild, so the list returns to friends, with strangers whose
        // invitation failed still in it as picks.
        SearchInputField.Text = "";
        UpdateSections();
        if (failed.Count > 0)
            TellFailure(failed);
        else if (invited > 0)
            ModelRoot.DialogManager.SpawnDialogWithData<GuildsInviteSentDialogViewModel>(invited);
    }

    /// <summary>
    /// Expects Send to have reduced the picks to those who failed, as the names in the dialog are
    /// taken from them.
    /// </summary>
    private void TellFailure(IReadOnlyDictionary<Pid, GuildError> failed)
    {
        Log<GuildsInviteScreenViewModel>.Warn("Not invited: {0}", string.Join(", ", failed));
        // One internal error among the failures is enough to keep all remaining picks, so the
        // player can send them again.
        if (failed.Values.Contains(GuildError.Internal))
        {
            ModelRoot.DialogManager.SpawnVerdictDialog(Verdict.Open);
            return;
        }
        // The same invitations would fail again.
        var names = _selected.Select(static user => user.DisplayName).ToList();
        // The names were copied by ToList before this; a lazy query would find nobody once the
        // picks are gone.
        _selected.Clear();
        NotifyEverything();
        ModelRoot.DialogManager.SpawnStandardDialog(
            ModelRoot.DialogManager.GetStandardDialogDataForProtoId("ClubsNotInvitedDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["username"] = string.Join(", ", names) },
            }
        );
    }
}
