namespace Lexaloo.Store;

/// <summary>Leads to offers that bring coins.</summary>
public sealed class TapjoyOfferwallCardViewModel : ViewModelBase
{
    private string _origin = "";

    public void OnClick()
    {
        TapjoyOfferwallTaxonomy.TrackOfferwall("click", _origin);
        ModelRoot.Get<TapjoyOfferwallUIManager>().DisplayOfferwall();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _origin = RootDialogViewModel is MiniStoreViewModel ? "mini_store" : "main_store";
        base.InitializeInternal(parent, data);
        TapjoyOfferwallTaxonomy.TrackOfferwall("view", _origin);
    }
}
