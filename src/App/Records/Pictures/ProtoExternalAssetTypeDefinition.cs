using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Where the pictures of a kind come from.</summary>
[ProtoClass(108)]
public sealed class ProtoExternalAssetTypeDefinition : ProtoData
{
    [ProtoMember(1)]
    public TextureAssetType AssetType { get; set; }

    /// <summary>Where a picture is, with {0} in place of its own id.</summary>
    [ProtoMember(3)]
    public string? UrlFormat { get; set; }

    [ProtoMember(4)]
    [RowId(typeof(ProtoAssetCache))]
    public string? TargetMemoryCache { get; set; }

    /// <summary>Pictures that nobody has registered are looked for as well.</summary>
    [ProtoMember(7)]
    public bool SupportsAdHocCreation { get; set; }
}
