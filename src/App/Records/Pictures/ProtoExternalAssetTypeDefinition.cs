using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Where the pictures of a kind come from.</summary>
[ProtoClass(108)]
public sealed class ProtoExternalAssetTypeDefinition : ProtoData
{
    [ProtoMember(1)]
    public TextureAssetType AssetType { get; set; }

    /// <summary>The address of a picture, with {0} in place of its own id.</summary>
    [ProtoMember(2)]
    public string? AssetIdFormat { get; set; }

    /// <summary>Where it is fetched, with {0} likewise.</summary>
    [ProtoMember(3)]
    public string? UrlFormat { get; set; }

    [ProtoMember(4)]
    [RowId(typeof(ProtoAssetCache))]
    public string? TargetMemoryCache { get; set; }

    [ProtoMember(5)]
    public EngineAssetType EngineAssetType { get; set; }

    [ProtoMember(6)]
    public TextureFileType FileType { get; set; }

    [ProtoMember(7)]
    public bool SupportsAdHocCreation { get; set; }

    [ProtoMember(8)]
    public bool UseAssetBundles { get; set; }
}
