namespace Lexaloo.App;

/// <summary>A picture at an address of the network.</summary>
public sealed record DirectUriRef<T>(Uri? Uri, TextureAssetType AssetType) : IAssetRef<T>, IDirectUriRef
{
    public object Key => this;

    public string? Path => Uri?.AbsoluteUri;

    public string DebugName => $"[{AssetType}]{Path}";

    public bool IsValid => Uri is not null;

    public override string ToString() => Path ?? "";
}
