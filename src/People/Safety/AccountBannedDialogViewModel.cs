namespace Lexaloo.People;

/// <summary>Tells a player that he is banned, and by which rules.</summary>
public sealed class AccountBannedDialogViewModel : DialogViewModelBase
{
    public static void OnTermsClicked(string link) => ModelRoot.ShowTermsOfService();

    public void OnCTAPressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyBannedPlayerDialogTosClicked();
        Close();
    }

    /// <summary>However he leaves it, nothing else is open to him.</summary>
    public override void WillClose()
    {
        GameEventBus.Instance.Dispatch(new AccountBannedCtaPressedEvent());
        base.WillClose();
    }
}
