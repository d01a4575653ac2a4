namespace Lexaloo.People;

/// <summary>A present is on its way.</summary>
public sealed class IncentivizedDeeplinkLoadingViewModel : DialogViewModelBase, IDeepLinkableDialog, IBackButtonHandler
{
    public static bool AnimateSpinner => true;

    public static bool ShowText => true;

    public bool OnBackButton() => true;

    public bool CanHandleDeepLink(DeepLinkParameters parameters) => true;

    public void InitializeWithDeeplink(DeepLinkParameters parameters)
    {
        Initialize();
        ModelRoot
            .IncentivizedDeeplinkUIManager.HandleDeeplink(parameters, () =>
            {
                if (this.IsAlive())
                    Close();
            })
            .DoNotAwait(Log<IncentivizedDeeplinkLoadingViewModel>.Instance);
    }
}
