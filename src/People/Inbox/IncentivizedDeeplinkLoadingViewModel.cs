/*
 * Holds the player behind a wait while the present of a link is fetched, and closes itself when
 * IncentivizedDeeplinkUIManager reports that the request is over.
 */
namespace Lexaloo.People;

/// <summary>A present is on its way. Nothing shows of it but the wait.</summary>
public sealed class IncentivizedDeeplinkLoadingViewModel : DialogViewModelBase, IDeepLinkableDialog, IBackButtonHandler
{
    public bool OnBackButton() => true;

    public void InitializeWithDeeplink(DeepLinkParameters parameters)
    {
        Initialize();
        var wait = ModelRoot.DialogManager.Waits.Begin();
        ModelRoot
            .IncentivizedDeeplinkUIManager.HandleDeeplink(parameters, () =>
            {
                // The wait must end even if this dialog is already gone; closing needs it alive.
                wait.Dispose();
                if (this.IsAlive())
                    Close();
            })
            .DoNotAwait(Log<IncentivizedDeeplinkLoadingViewModel>.Instance);
    }
}
