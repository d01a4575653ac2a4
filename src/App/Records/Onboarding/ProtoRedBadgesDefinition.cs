using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Whether something new is marked at a place.</summary>
[ProtoClass(133)]
public sealed class ProtoRedBadgesDefinition : ProtoData
{
    [ProtoMember(1)]
    public bool IsEnabled { get; set; }

    [ProtoMember(2)]
    public RedBadgeLocation Location { get; set; }
}
