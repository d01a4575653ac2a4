/*
 * Leads the player through blocking and unblocking, and offers the popups that tell him his chat
 * was restricted or given back. PlayerSafetyManager decides and remembers, while this class asks,
 * shows and counts. A block runs from the question in BlockUserFlow through BlockUser and
 * TryBlock, whose verdict picks the dialog at the end. The popups work in pairs of a check and a
 * show method, and showing one marks it as seen, which makes its check false.
 */
using Brisko.Plenk.Services.Common;

namespace Lexaloo.People;

/// <summary>The ways to be rid of somebody, and what players are told whom the back end keeps from writing.</summary>
public sealed class PlayerSafetyUIManager : InjectableBase, IPopupSource
{
    /// <summary>
    /// Passed as the options of each count made by Track, which otherwise would fall under
    /// "security_options".
    /// </summary>
    private const string Menu = "block_confirmation";

    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly PlayerSafetyManager _safety;
    private readonly ReportingUIManager _reports;
    private readonly ConfigManager _config;
    private readonly UserManager _users;
    private readonly IReadOnlyObservable<bool> _isOnline;
    /// <summary>
    /// Asked anew at each use, and may still give null, in which case the refresh is skipped.
    /// </summary>
    private readonly Func<IGamesListManager?> _gamesList;
    private readonly Func<IBlockClubs?> _clubs;

    /// <param name="gamesList">Made later, as the clubs are.</param>
    public PlayerSafetyUIManager(
        DialogManager dialogs,
        NavigationManager navigation,
        PlayerSafetyManager safety,
        ReportingUIManager reports,
        ConfigManager config,
        UserManager users,
        IReadOnlyObservable<bool> isOnline,
        Func<IGamesListManager?> gamesList,
        Func<IBlockClubs?> clubs
    )
    {
        (_dialogs, _navigation, _safety, _reports) = (dialogs, navigation, safety, reports);
        (_config, _users, _isOnline, _gamesList, _clubs) = (config, users, isOnline, gamesList, clubs);
        Init(dialogs, navigation, safety, config);
    }

    /// <summary>
    /// Each popup has a name, a check, a way to show it and a way to forget that it was shown.
    /// Forgetting clears the seen time, so the check can be true again.
    /// </summary>
    public IEnumerable<PopupConfig> Popups =>
        [
            new(
                "PlayerSafetyChatAccessRestricted",
                ShouldShowChatRestrictedDialog,
                ShowChatRestrictedDialog,
                _safety.ForgetChatRestrictedDialog
            ),
            new(
                "PlayerSafetyChatAccessRestored",
                ShouldShowChatRestoredDialog,
                ShowChatRestoredDialog,
                _safety.ForgetChatRestoredDialog
            ),
        ];

    public void ReportUserFlow(UserModel user) => _reports.ShowReportProfile(user);

    /// <param name="screen">Where it begins, for what is counted.</param>
    /// <param name="shouldNavigateToGamesList">For a screen that is about the other one.</param>
    public void BlockUserFlow(UserModel user, string screen, bool shouldNavigateToGamesList)
    {
        // The texts are made first because the changes below are laid over a copy, and the usual
        // body is kept unless the other is a clubmate.
        var question = About(user, "ProfileBlockConfirmDialog");
        _dialogs.SpawnStandardDialog(
            question with
            {
                BodyText =
                    _clubs()?.IsClubmate(user.BriskoAccountId) == true ? "block_body_clubmate" : question.BodyText,
                PrimaryCta = () =>
                {
                    Track(user, screen, "yes", "click");
                    PlayerSafetyTaxonomy.TrackPlayerSafetyConfirmBlock(user.BriskoAccountId);
                    // The button's callback can't wait, so the block runs on by itself and its
                    // errors go to the log.
                    BlockUser(user, screen, shouldNavigateToGamesList).DoNotAwait(Log<PlayerSafetyUIManager>.Instance);
                },
                SecondaryCta = () => Track(user, screen, "no", "click"),
            }
        );
    }

    /// <summary>Shows whom the player has blocked, and ends when he has seen it.</summary>
    public async Task UnblockUserFlow()
    {
        var page = _dialogs.ShowSettingsWebviewScreen(
            LocMain.SettingsBlockListTitle,
            _config.GetLocalizedBlockListUrl(),
            asPlayer: true
        );
        // The page can change the list, so it is fetched only after closing, and the games after
        // that, since they are filtered by it. The games are refreshed even if the fetch fails.
        await page.UntilClosed();
        await _users.FetchBlockedUsers();
        _gamesList()?.RefreshGames(GamePollSubType.BlockUserDialog, forceRefresh: true);
    }

    public bool ShouldShowChatRestrictedDialog() => _safety.IsNewlyRestricted;

    public DialogController? ShowChatRestrictedDialog()
    {
        // Marked before the dialog opens, so a check made meanwhile doesn't ask for a second one.
        _safety.MarkPlayerHasSeenChatRestrictedDialog();
        PlayerSafetyTaxonomy.TrackChatRestrictedDialogView();
        return _dialogs.SpawnDialogWithData<ChatRestrictedDialogViewModel>();
    }

    public bool ShouldShowChatRestoredDialog() =>
        _safety.IsRestoredSince(static model => model.LastTimePlayerSawChatRestoredDialog);

    public DialogController? ShowChatRestoredDialog()
    {
        _safety.MarkPlayerHasSeenChatRestoredDialog();
        return _dialogs.SpawnStandardDialog("ChatRestoredDialog", PlayerSafetyTaxonomy.TrackChatRestoredDialogClick);
    }

    /// <summary>
    /// Only asks. The tooltip stays due until MarkChatRestoredTooltip is called by whoever shows
    /// it.
    /// </summary>
    public bool ShouldShowChatRestoredTooltip() =>
        _safety.IsRestoredSince(static model => model.LastTimePlayerSawChatRestoredTooltip);

    public void MarkChatRestoredTooltip() => _safety.MarkPlayerHasSeenChatRestoredTooltip();

    /// <summary>
    /// Offline nothing is sent and the verdict is Refused at once. Otherwise a loading page covers
    /// the screen until TryBlock ends. Each way out is counted once, as "success" or "error".
    /// </summary>
    private async Task BlockUser(UserModel user, string screen, bool shouldNavigateToGamesList)
    {
        // The block takes it away.
        var hadHeart = _users.CurrentUser?.FavoriteFriendsIds.Contains(user.BriskoAccountId) == true;
        // Else the answer could take him away from wherever he has gone meanwhile.
        var verdict = _isOnline.Value ? await TryBlock(user).WrapWithLoadingPage(_dialogs) : Verdict.Refused;
        if (verdict == Verdict.Taken)
        {
            Track(user, screen, null, "success");
            ShowBlocked(user, shouldNavigateToGamesList, hadHeart);
            return;
        }
        Track(user, screen, null, "error");
        Log<PlayerSafetyUIManager>.Error("Unable to block the user with id {0}.", user.BriskoAccountId);
        // Open means nobody knows whether the block took hold, so the text mustn't say that it
        // failed. For Refused the connection is read again: online gives "ProfileBlockGoneDialog",
        // offline "ProfileBlockUserError".
        _dialogs.SpawnStandardDialog(
            About(
                user,
                verdict == Verdict.Open ? "ProfileBlockUnansweredDialog"
                    : _isOnline.Value ? "ProfileBlockGoneDialog"
                    : "ProfileBlockUserError"
            )
        );
    }

    /// <summary>
    /// Sends the block and, if the answer isn't a success, asks for the list to find out what
    /// really happened. A failed fetch gives Open; otherwise being in the list decides between
    /// Taken and Refused.
    /// </summary>
    private async Task<Verdict> TryBlock(UserModel user)
    {
        try
        {
            // On failure BlockUser has already taken its early mark back, so the group check below
            // can't be misled by it.
            if ((await _safety.BlockUser(user.HqxId)).IsSuccessful)
                return Verdict.Taken;
            // Without an answer it may have happened.
            return !await _users.FetchBlockedUsers() ? Verdict.Open
                : user.IsInGroup(UserGroup.BlockedUser) ? Verdict.Taken
                : Verdict.Refused;
        }
        catch (Exception e)
        {
            // An exception ends here as Refused, so the caller can still show a dialog.
            Log<PlayerSafetyUIManager>.Error(e, "BlockUser error");
            return Verdict.Refused;
        }
    }

    /// <summary>
    /// Comes only after a block that took hold. hadHeart was read before the block, as it can't be
    /// found out any more by now.
    /// </summary>
    private void ShowBlocked(UserModel user, bool shouldNavigateToGamesList, bool hadHeart)
    {
        // However he closes the dialog: on a screen about the other one he could still begin a game.
        if (shouldNavigateToGamesList)
            _navigation.NavigateTo(NavigationRoute.Games);
        var told = About(user, "ProfileBlockedDialog");
        _dialogs.SpawnStandardDialog(
            told with
            {
                BodyText = hadHeart ? "blocked_body_heart" : told.BodyText,
                SecondaryCta = () =>
                {
                    // Opens the same report as from a profile, so a block can lead straight on to
                    // a report.
                    ReportUserFlow(user);
                    PlayerSafetyTaxonomy.TrackPlayerSafetyReportAfterBlock(user.BriskoAccountId);
                },
                OnClose = () => _gamesList()?.RefreshGames(GamePollSubType.BlockUserDialog, forceRefresh: true),
            }
        );
    }

    /// <summary>
    /// Sets the whole table of replacements, so "username" is the only one the dialog's texts get
    /// from here.
    /// </summary>
    private StandardDialogData About(UserModel user, string dialogId) =>
        _dialogs.GetStandardDialogDataForProtoId(dialogId) with
        {
            LocReplacements = new Dictionary<string, object?> { ["username"] = user.DisplayName },
        };

    /// <summary>
    /// A null feature marks an outcome rather than a button: "yes" and "no" come with "click", the
    /// outcomes with "success" or "error".
    /// </summary>
    private static void Track(UserModel user, string screen, string? feature, string userAction) =>
        PlayerSafetyTaxonomy.TrackPlayerSafetyOptionsMenuAction(
            screen,
            feature,
            user.BriskoAccountId,
            userAction,
            Menu
        );
}
