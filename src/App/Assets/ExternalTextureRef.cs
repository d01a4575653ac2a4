namespace Lexaloo.App;

/// <summary>A picture that isn't part of the game, such as a badge, by the id that the back end knows.</summary>
public sealed record ExternalTextureRef(string? DataId, TextureAssetType AssetType) : IAssetRef<object>
{
    public object Key => this;

    public string Path => $"{AssetType}/{DataId}";

    public string DebugName => Path;

    public bool IsValid => !string.IsNullOrEmpty(DataId) && AssetType != TextureAssetType.Invalid;

    public override string ToString() => Path;
}
