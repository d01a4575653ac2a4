/*
 * Passes the clicks of the title screen on to LoginUIManager and shows when the player may click.
 * No click handler waits for a result: progress comes back through IsLoggingIn, IsLoggedIn and
 * IsInLogoutFlow, and a change in one of them runs UpdateReadiness, which sets the flags and
 * notifies the view.
 */
namespace Lexaloo.People;

/// <summary>The title screen.</summary>
public sealed class LoginViewModel : ViewModelBase
{
    public static bool HasHelp => ModelRoot.Find<ICustomerSupport>() != null;

    /// <summary>There is a social network by which players can come in.</summary>
    public static bool HasNetwork => ModelRoot.LoginManager.HasFacebook;

    /// <summary>There is a button more.</summary>
    public static float SheetHeight => HasNetwork ? 343 : 283;

    /// <summary>Else the player waits: for an answer, for the game, or for the end of a log-out.</summary>
    public bool CanChoose { get; private set; } = true;

    /// <summary>The player has been able to choose.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>Whether the first button turns a wheel.</summary>
    public bool IsStartingAsGuest { get; private set; }

    public void OnLoginWithGuestClicked()
    {
        if (!CanChoose)
            return;
        // Must be set before the login starts, since UpdateReadiness can clear this flag but never
        // raise it. The view hears of it with the next notification there.
        IsStartingAsGuest = true;
        TOSTaxonomy.TrackAcceptButtonClicked();
        ModelRoot.LoginUIManager.LoginWithGuest();
    }

    public void OnLoginWithEmailClicked()
    {
        if (!CanChoose)
            return;
        TOSTaxonomy.TrackAcceptButtonClicked();
        LoginTaxonomy.TrackGuestAuthSignInWith("email", "title_screen");
        ModelRoot.LoginUIManager.LoginWithEmail(fromLoginScreen: true).DoNotAwait(Log<LoginViewModel>.Instance);
    }

    public void OnLoginWithFacebookClicked()
    {
        if (!CanChoose)
            return;
        TOSTaxonomy.TrackAcceptButtonClicked();
        LoginTaxonomy.TrackGuestAuthSignInWith("facebook", "title_screen");
        ModelRoot.LoginUIManager.LoginWithFacebook(fromLoginScreen: true).DoNotAwait(Log<LoginViewModel>.Instance);
    }

    public static void OnTermsClicked(string link) => ModelRoot.ShowTermsOfService();

    public static void OnPrivacyPolicyClicked(string link) => ModelRoot.ShowPrivacyPolicy();

    public static void OnHelpClicked() => ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        TOSTaxonomy.TrackTosView();
        var login = ModelRoot.LoginManager;
        Events.Add(UpdateReadiness, ModelRoot.LoginUIManager.IsLoggingIn, login.IsLoggedIn, login.IsInLogoutFlow);
        // The observables may stay as they are for a long while, so their first values are read by
        // hand.
        UpdateReadiness();
    }

    private void UpdateReadiness()
    {
        var login = ModelRoot.LoginManager;
        // Comes first, because both flags below are derived from it.
        CanChoose =
            !ModelRoot.LoginUIManager.IsLoggingIn.Value && !login.IsLoggedIn.Value && !login.IsInLogoutFlow.Value;
        // Stays true once set. A screen opened during a log-out has CanChoose and IsOpen false;
        // when the log-out ends both turn true; when a login then starts, only CanChoose falls
        // back.
        IsOpen |= CanChoose;
        // Survives while the player can't choose, and drops as soon as he can again, for instance
        // after a failed guest login.
        IsStartingAsGuest &= !CanChoose;
        NotifyPropertyChanged(nameof(CanChoose));
        NotifyPropertyChanged(nameof(IsOpen));
        NotifyPropertyChanged(nameof(IsStartingAsGuest));
    }
}
