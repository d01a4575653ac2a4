/*
 * Ties a PowerupType to the product and package under which it is sold.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What a helper is sold as.</summary>
[ProtoClass(114)]
public sealed class ProtoPowerupSettings : ProtoData
{
    [ProtoMember(1)]
    public string? ProductId { get; set; }

    [ProtoMember(2)]
    [StoredOnly]
    public string? PackagePrefix { get; set; }

    /// <summary>
    /// Reads as WordRadar, the enum's zero, when it isn't set.
    /// </summary>
    [ProtoMember(3)]
    public PowerupType PowerupType { get; set; }

    [ProtoMember(4)]
    public string? SingleProductPackageIdentifier { get; set; }
}
