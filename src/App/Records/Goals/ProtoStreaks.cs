using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(137)]
public sealed class ProtoStreaks : ProtoData
{
    [ProtoMember(1)]
    [Address(AddressKind.Picture)]
    public string[] StreakIcons { get; set; } = [];
}
