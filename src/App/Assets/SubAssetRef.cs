namespace Lexaloo.App;

/// <summary>A named part of an asset, such as one sprite of an atlas.</summary>
public sealed record SubAssetRef<T>(string? ParentPath, string? SubAssetKey) : IAssetRef<T>
{
    public SubAssetRef(IAssetRef parent, string? subAssetKey)
        : this(parent.Path, subAssetKey) { }

    public object Key => Path;

    public string Path => IsValid ? DebugName : "";

    public string DebugName => $"{ParentPath}[{SubAssetKey}]";

    public bool IsValid => !string.IsNullOrEmpty(ParentPath) && !string.IsNullOrEmpty(SubAssetKey);

    public override string ToString() => Path;
}
