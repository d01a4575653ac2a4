namespace Lexaloo.Store;

/// <summary>Tells of the store in the browser.</summary>
public sealed class QStoreCardViewModel : ViewModelBase
{
    private string _origin = "";

    public void OpenBlogPage()
    {
        QStoreTaxonomy.TrackQStoreCellEvent("click", _origin);
        ModelRoot.Get<QStoreUIManager>().OpenBlogUrl();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _origin = RootDialogViewModel is MiniStoreViewModel ? "coin_ministore_new" : "store_tab_opt";
        base.InitializeInternal(parent, data);
        QStoreTaxonomy.TrackQStoreCellEvent("view", _origin);
    }
}
