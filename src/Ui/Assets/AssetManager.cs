using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Loads what references name.</summary>
public static class AssetManager
{
    /// <summary>Release the handle when the asset isn't needed any more.</summary>
    public static Handle<T> LoadAssetAsync<T>(IAssetRef<T>? assetRef)
        where T : class => Content.Load<T>(assetRef?.Key ?? "");
}
