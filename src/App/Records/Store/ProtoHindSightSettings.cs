/*
 * Holds how many moves may be shown at most, 0 until set.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(113)]
public sealed class ProtoHindSightSettings : ProtoData
{
    [ProtoMember(1)]
    public int MaxMovesToShow { get; set; }
}
