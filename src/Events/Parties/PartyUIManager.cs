/*
 * Stands between the screens and PartyManager. JoinParty checks that matches are offered, lets
 * PartyManager join, asks about going on with a team match that has points, and then has Attach
 * watch the state. When the state turns to Cancelled, the player is sent to the games with an
 * error dialog. Detach ends the watching and outdates an Attach that still waits; it runs before
 * each join and on leaving, logout and disposal.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.Events;

/// <summary>Leads into matches of teams, and back to the games when one can't go on.</summary>
public sealed class PartyUIManager : InjectableBase, IDeepLinkHandler
{
    /// <summary>So long a new match takes to come up.</summary>
    private static readonly TimeSpan Entry = TimeSpan.FromMilliseconds(400);

    private readonly PartyManager _party;
    private readonly LoginManager _login;
    private readonly DialogManager _dialogs;
    private readonly ExvoManager _experiments;
    private readonly NavigationManager _navigation;
    /// <summary>
    /// Kept for the callbacks of dialogs, which count their closing long after JoinParty has
    /// returned.
    /// </summary>
    private PartyGameboardCreateType _type;
    private DataFlowAction? _watch;

    /// <summary>What an earlier entry still waits for doesn't count.</summary>
    private int _entry;

    public PartyUIManager(
        PartyManager party,
        LoginManager login,
        DialogManager dialogs,
        ExvoManager experiments,
        NavigationManager navigation,
        DeepLinkManager links
    )
    {
        (_party, _login, _dialogs) = (party, login, dialogs);
        (_experiments, _navigation) = (experiments, navigation);
        links.RegisterDeepLinkHandler(DeepLinkHandler.PartyUIManager, this);
        Init(party, login, dialogs, experiments, navigation);
    }

    /// <summary>The name is the service's; it is on while matches are offered.</summary>
    public bool IsPartyAvailableQualityOfService() => Quality.IsOn("tvt_show_unavailable_dialog");

    private ExvoResult? Quality => _experiments.GetOptimization(ExvoOptimizations.QualityOfService);

    /// <param name="rematch">Whether another match follows on the same screen.</param>
    public async Task<JoinPartyResult> JoinParty(PartyGameboardCreateType createType, bool rematch)
    {
        // Comes first, as joining resets the state of the old match, which must no longer be
        // watched.
        Detach();
        if (!IsPartyAvailableQualityOfService())
        {
            ShowServiceUnavailableDialog();
            return JoinPartyResult.Fail;
        }
        var joining = _party.JoinParty(createType);
        // A rematch stays on its screen, so it is awaited without the loading page.
        if ((rematch ? await joining : await joining.WrapWithLoadingPage(_dialogs)) is not { } party)
        {
            ShowErrorDialog("Error due to failure joining a party");
            return JoinPartyResult.Fail;
        }
        // Points on either side show that play had begun: in progress at 0 and 0 is New, at 30 and
        // 0 it is Rejoin. A match still searching is New.
        var isRejoin =
            party.CurrentState == PartyState.InProgress
            && party.GetPlayersTeamScore(_login.HqxId) + party.GetOpposingTeamScore(_login.HqxId) > 0;
        // Duels are gone on with unasked.
        if (isRejoin && !party.IsDuel() && !await AskToRejoin(createType))
            return JoinPartyResult.RejoinDenied;
        _type = createType;
        Attach(isRejoin).DoNotAwait(Log<PartyUIManager>.Instance);
        return isRejoin ? JoinPartyResult.Rejoin : JoinPartyResult.New;
    }

    /// <summary>
    /// Detached before the request, so that what leaving does to the state is no longer followed
    /// here.
    /// </summary>
    public void LeaveParty()
    {
        Detach();
        _party.LeaveParty().DoNotAwait(Log<PartyUIManager>.Instance);
    }

    /// <summary>Such links only wake the game.</summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) => LinkGoal.Here;

    public Task ExecuteDeepLink(DeepLinkParameters parameters) => Task.CompletedTask;

    protected override void InitializeDefaults() => _type = default;

    protected override void DoLogout() => Detach();

    protected override void Dispose(bool disposing)
    {
        Detach();
        base.Dispose(disposing);
    }

    private async Task<bool> AskToRejoin(PartyGameboardCreateType type)
    {
        PartyTaxonomy.TrackRejoinDialogView(type);
        var isWanted = false;
        // Closing the dialog in any other way than by its callback leaves the answer at no.
        await _dialogs.SpawnStandardDialog("PartyRejoinDialog", () => isWanted = true).UntilClosed();
        PartyTaxonomy.TrackRejoinDialogDismiss(type, isWanted);
        return isWanted;
    }

    private async Task Attach(bool isRejoin)
    {
        // Remembered before the wait. If it is 3 and Detach makes it 4 within the 400
        // milliseconds, the entry is outdated and no watch is set up. A rejoined match has no
        // wait.
        var entry = _entry;
        if (!isRejoin)
            await TaskUtil.Delay(Entry);
        // Looks at the state at once too, since the match may have been cancelled during the wait.
        if (entry == _entry)
            _watch = new DataFlowAction(OnStateChanged, invokeNow: true, _party.State);
    }

    private void Detach()
    {
        _entry++;
        _watch?.Dispose();
        _watch = null;
    }

    /// <summary>
    /// Invalid is passed over, so a match that is merely forgotten brings no error. Complete opens
    /// no dialog from here.
    /// </summary>
    private void OnStateChanged()
    {
        if (_party.State.Value is not (PartyState.Cancelled or PartyState.Complete))
            return;
        Detach();
        if (_party.State.Value == PartyState.Cancelled)
            ShowErrorDialog("Error due to cancelled party state");
    }

    /// <summary>
    /// The reason goes to the log only; the player sees the texts of the dialog.
    /// </summary>
    private void ShowErrorDialog(string reason)
    {
        PartyTaxonomy.TrackErrorDialogView(_type);
        Log<PartyUIManager>.Error(reason);
        _navigation.NavigateTo(NavigationRoute.Games);
        _dialogs.SpawnStandardDialog("PartyErrorDialog", onCloseCallback: () =>
            PartyTaxonomy.TrackOfflineDialogDismissed(_type)
        );
    }

    /// <summary>
    /// The body is already finished text from TextOr, so it must not be looked up as a key again.
    /// The title is a key with a gap that TextOr's text fills.
    /// </summary>
    private void ShowServiceUnavailableDialog()
    {
        PartyTaxonomy.TrackErrorDialogView(_type);
        _navigation.NavigateTo(NavigationRoute.Games);
        _dialogs.SpawnStandardDialog(
            new StandardDialogData
            {
                TitleText = "party_service_unavailable_heading",
                LocReplacements = new Dictionary<string, object?>
                {
                    ["title"] = TextOr("tvt_unavailable_dialog_title", "party_service_unavailable_title"),
                },
                BodyText = TextOr("tvt_unavailable_dialog_description", "party_service_unavailable_description"),
                ShouldLocalizeBodyText = false,
                SecondaryButtonVariant = ButtonVariant.Disabled,
                OnClose = () => PartyTaxonomy.TrackErrorDialogDismiss(_type),
            }
        );
    }

    /// <summary>
    /// The experiment's text wins if there is one; an empty or missing one gives way to the
    /// localized text.
    /// </summary>
    private string TextOr(string variable, string key) =>
        Quality?.GetOrDefaultVariable(variable, "") is { Length: > 0 } text ? text : LocMain.Text(key);
}
