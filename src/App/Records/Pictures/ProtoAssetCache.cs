using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Where fetched pictures are kept, and how many.</summary>
[ProtoClass(107)]
public sealed class ProtoAssetCache : ProtoData
{
    [ProtoMember(1)]
    [StoredOnly]
    public AssetCacheType CacheType { get; set; }

    /// <summary>In memory.</summary>
    [ProtoMember(2)]
    public int CacheSizeMB { get; set; }

    [ProtoMember(3)]
    public string? DiskFolderName { get; set; }

    [ProtoMember(4)]
    public int DiskCacheSizeMB { get; set; }
}
