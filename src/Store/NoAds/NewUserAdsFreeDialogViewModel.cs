/*
 * Shows the ads-free package and reports what the player does with it. Opening marks the dialog as
 * seen, so ShouldShow in the manager doesn't bring it again. Closing counts a dismissal unless the
 * player pressed the button.
 */
namespace Lexaloo.Store;

/// <summary>Offers days without ads to somebody who has played for a while.</summary>
public sealed class NewUserAdsFreeDialogViewModel : AdsFreeOfferViewModelBase
{
    private bool _isBuying;

    protected override PackageModel? Package => ModelRoot.NewUserAdsFreePackageUIManager.AdsFreePackage;

    public override void OnCtaButtonPress()
    {
        // Has to be set before Close, as WillClose reads it to tell buying from dismissing.
        _isBuying = true;
        ModelRoot.NewUserAdsFreePackageUIManager.PurchaseItem().DoNotAwait(Log<NewUserAdsFreeDialogViewModel>.Instance);
        Close();
    }

    public override void WillClose()
    {
        if (!_isBuying)
            NewUserAdsFreePackageTaxonomy.TrackAdsFreeDialogDismiss();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NewUserAdsFreePackageTaxonomy.TrackAdsFreeDialogView();
        ModelRoot.NewUserAdsFreePackageUIManager.SetHasSeenAdsFreeDialog();
    }
}
