namespace Lexaloo.People;

/// <summary>Tells a guest why to keep his games with an address, in the words of the place where he is.</summary>
public sealed class GuestAuthLoginDialogViewModel : DialogViewModelBase
{
    private GuestAuthDialogType _type;
    private Action? _afterLogin;

    /// <summary>The title screen's question before the first game.</summary>
    public bool CanPlayAsGuest => _type == GuestAuthDialogType.GuestAuthLoginDialog;

    public static bool HasNetwork => ModelRoot.LoginManager.HasFacebook;

    public LocKey TitleKey => LocMain.Key($"{_type}_title");

    public LocKey BodyKey => LocMain.Key($"{_type}_body");

    public void OnLoginWithGuestClicked()
    {
        ModelRoot.LoginUIManager.LoginWithGuestFlow().DoNotAwait(Log<GuestAuthLoginDialogViewModel>.Instance);
        LoginTaxonomy.TrackGuestAuthDialog("signup", _type, "guest");
    }

    public void OnLoginWithEmailClicked()
    {
        ModelRoot
            .LoginUIManager.LoginWithEmail(fromLoginScreen: CanPlayAsGuest, _afterLogin)
            .DoNotAwait(Log<GuestAuthLoginDialogViewModel>.Instance);
        LoginTaxonomy.TrackGuestAuthDialog("signup", _type, "email");
    }

    public void OnLoginWithFacebookClicked()
    {
        ModelRoot
            .LoginUIManager.LoginWithFacebook(fromLoginScreen: CanPlayAsGuest, _afterLogin)
            .DoNotAwait(Log<GuestAuthLoginDialogViewModel>.Instance);
        LoginTaxonomy.TrackGuestAuthDialog("signup", _type, "facebook");
    }

    /// <summary>Where the game itself brought the matter up, it says where to find it later, and what holds until then.</summary>
    public void OnClosePressed()
    {
        if (
            _type
            is GuestAuthDialogType.GuestAuthCoinWallet
                or GuestAuthDialogType.GuestAuthCoinWalletPayer
                or GuestAuthDialogType.GuestAuthReminderPrompt
        )
        {
            LoginTaxonomy.TrackGuestAuthDialogConfirmation("view", _type);
            TakeNo().DoNotAwait(Log<GuestAuthLoginDialogViewModel>.Instance);
            return;
        }
        LoginTaxonomy.TrackGuestAuthDialog("dismiss", _type);
        Close();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out Parameters? parameters))
            return;
        _type = parameters?.DialogType ?? GuestAuthDialogType.GuestAuthReminderPrompt;
        _afterLogin = parameters?.AfterLogin;
        base.InitializeInternal(parent, data);
        LoginTaxonomy.TrackGuestAuthDialog("view", _type);
    }

    /// <summary>A tap beside it means no as well.</summary>
    private async Task TakeNo()
    {
        if (await ModelRoot.DialogManager.Ask("GuestAuthRemainGuestDialog") == true)
            HandleSignIn();
        else
            HandleNo();
    }

    /// <summary>Where there are several ways, the player chooses one here.</summary>
    private void HandleSignIn()
    {
        LoginTaxonomy.TrackGuestAuthDialogConfirmation("click", _type);
        if (!HasNetwork)
            OnLoginWithEmailClicked();
    }

    private void HandleNo()
    {
        LoginTaxonomy.TrackGuestAuthDialogConfirmation("dismiss", _type);
        LoginTaxonomy.TrackGuestAuthDialog("dismiss", _type);
        Close();
    }

    public sealed record Parameters(GuestAuthDialogType DialogType, Action? AfterLogin = null);
}
