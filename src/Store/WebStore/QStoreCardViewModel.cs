/*
 * Fills a card for the browser store with texts and a picture, each taken from the configured
 * content or else from the game's defaults. A tap leads to the store's blog page. View and click
 * are counted under one origin, set at initialisation.
 */
namespace Lexaloo.Store;

/// <summary>Tells of the store in the browser.</summary>
public sealed class QStoreCardViewModel : ViewModelBase
{
    private string _origin = "";

    public string TitleText => Choose(Content?.Title, "qstore_store_card_title_default");

    public string BodyText => Choose(Content?.Body, "qstore_store_card_body_default");

    public string CtaText => Choose(Content?.Cta, "qstore_store_card_cta_default");

    /// <summary>
    /// A missing or relative address, or one ending in webp, gives the built-in picture.
    /// </summary>
    public IAssetRef Image =>
        Content?.ImageUrl is { } address
        && !address.EndsWith("webp", StringComparison.OrdinalIgnoreCase)
        && Uri.TryCreate(address, UriKind.Absolute, out var uri)
            ? new DirectUriRef<Sprite>(uri, TextureAssetType.Marketing)
            : AssetRef.Of("stickers/shopping-bags")!;

    private static QStoreContentConfigModel? Content => ModelRoot.Get<QStoreManager>().QStoreContentConfig;

    public void OpenBlogPage()
    {
        QStoreTaxonomy.TrackQStoreCellEvent("click", _origin);
        ModelRoot.Get<QStoreUIManager>().OpenBlogUrl();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Any root other than the mini store counts as the store tab.
        _origin = RootDialogViewModel is MiniStoreViewModel ? "coin_ministore_new" : "store_tab_opt";
        base.InitializeInternal(parent, data);
        QStoreTaxonomy.TrackQStoreCellEvent("view", _origin);
    }

    /// <summary>
    /// Empty text counts as missing, so each gap in the content is filled separately.
    /// </summary>
    private static string Choose(string? text, string key) => string.IsNullOrEmpty(text) ? LocMain.Text(key) : text;
}
