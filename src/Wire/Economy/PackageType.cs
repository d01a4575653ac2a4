/*
 * Tells which kind of client settings a package has, in BasePackageClientConfig.Type.
 */
using System.Runtime.Serialization;

namespace Lexaloo.Wire;

public enum PackageType
{
    [EnumMember(Value = "none")]
    None = 0,

    [EnumMember(Value = "sticker_set")]
    StickerSet = 1,
}
