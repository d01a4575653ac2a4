namespace Lexaloo.People;

/// <summary>Tells a player that he is banned, and by which rules.</summary>
public sealed class AccountBannedDialogViewModel : DialogViewModelBase
{
    public static void OnTermsClicked(string link) => ModelRoot.ShowTermsOfService();

    public void OnCTAPressed()
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyBannedPlayerDialogTosClicked();
        GameEventBus.Instance.Dispatch(new AccountBannedCtaPressedEvent());
        Close();
    }
}
