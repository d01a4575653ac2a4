/*
 * Stores the address of a package's picture, which IconThumbnail wraps in an AssetRef at each
 * read.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(127)]
[StoredOnly]
public sealed class ProtoPackageThumbnailDefinition : ProtoData
{
    [ProtoMember(1)]
    [Address(AddressKind.Picture)]
    public string? IconAddress { get; set; }

    public AssetRef<object>? IconThumbnail => AssetRef.Of(IconAddress);
}
