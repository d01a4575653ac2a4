namespace Lexaloo.App;

/// <summary>Leads straight to the network, whether the game knows of such a picture or not.</summary>
public interface IDirectUriRef : ILocatableRef
{
    Uri? Uri { get; }

    TextureAssetType AssetType { get; }
}
