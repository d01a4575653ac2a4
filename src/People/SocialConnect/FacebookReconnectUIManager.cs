/*
 * Offers a renewed login to players who still have a Facebook id but are no longer logged in
 * there. The popup entry asks ShouldShowDialog and then opens the panels, whose continue button
 * starts ReconnectToFacebook. The login goes through LoginManager, and its errors are handed to
 * IncentivizedFBConnectUIManager, which owns the conflict dialog. Nothing here gives coins.
 */
namespace Lexaloo.People;

/// <summary>Asks players whose connection with a social network has lapsed to take it up again.</summary>
public sealed class FacebookReconnectUIManager : InjectableBase, IPopupSource
{
    private readonly LoginManager _login;
    private readonly DialogManager _dialogs;
    private readonly ExvoManager _experiments;
    private readonly FTUEUIManager _introductions;
    private readonly IncentivizedFBConnectUIManager _connect;

    public FacebookReconnectUIManager(
        LoginManager login,
        DialogManager dialogs,
        ExvoManager experiments,
        FTUEUIManager introductions,
        IncentivizedFBConnectUIManager connect
    )
    {
        (_login, _dialogs, _experiments) = (login, dialogs, experiments);
        (_introductions, _connect) = (introductions, connect);
        Init(login, dialogs, experiments, introductions, connect);
    }

    public IEnumerable<PopupConfig> Popups => [new("FacebookReconnect", ShouldShowDialog, ShowReconnectDialog)];

    /// <summary>
    /// The id that is left over tells a lapsed connection from one that was never made. The length
    /// pattern also fails on a null id, so null and empty both mean there is nothing to take up
    /// again.
    /// </summary>
    public bool IsReconnectAvailable =>
        _login is { HasFacebook: true, IsLoggedInToFacebook: false, FacebookId.Length: > 0 };

    public bool ShouldShowDialog() =>
        IsReconnectAvailable && _experiments.IsOn(ExvoOptimizations.FBDataReauthorization);

    /// <summary>
    /// The first panel is counted by OnViewed as page 0, and further ones by OnIndexChanged with
    /// their own index. This method doesn't check ShouldShowDialog, so a direct call shows the
    /// panels regardless.
    /// </summary>
    public void ShowReconnectDialog() =>
        _introductions.ShowMultiPanelDialog(
            "ftue_config_facebook_reconnect",
            new FTUECallbacks
            {
                OnViewed = static () => FacebookReconnectTaxonomy.TrackFacebookReconnectViewed(0),
                OnIndexChanged = FacebookReconnectTaxonomy.TrackFacebookReconnectViewed,
                OnNotNow = static () => FacebookReconnectTaxonomy.TrackFacebookReconnectClicked("click_cancel"),
                OnContinue = () =>
                {
                    FacebookReconnectTaxonomy.TrackFacebookReconnectClicked("click_yes");
                    ReconnectToFacebook().DoNotAwait(Log<FacebookReconnectUIManager>.Instance);
                },
            }
        );

    /// <returns>Whether the player is connected again.</returns>
    public async Task<bool> ReconnectToFacebook()
    {
        var login = await _login.LoginToFacebook().WrapWithLoadingPage(_dialogs);
        // In a conflict this waits until the player has closed the dialog, so the failure is
        // counted and returned only afterwards.
        if (!login.IsSuccessful)
            await _connect.HandleFacebookLoginError(login.ErrorInfo.Error);
        FacebookReconnectTaxonomy.TrackFacebookReconnect(login.IsSuccessful);
        return login.IsSuccessful;
    }
}
