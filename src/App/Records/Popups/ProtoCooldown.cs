using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(540)]
[StoredOnly]
public sealed class ProtoCooldown : ProtoData
{
    [ProtoMember(1)]
    public int CooldownHours { get; set; }

    [ProtoMember(2)]
    public int Limit { get; set; }
}
