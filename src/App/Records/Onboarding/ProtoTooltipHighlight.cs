using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What surrounds the target of a hint.</summary>
[ProtoClass(134)]
[StoredOnly]
public sealed class ProtoTooltipHighlight : ProtoData
{
    [ProtoMember(1)]
    [Address(AddressKind.Template)]
    public string? HighlightPrefabName { get; set; }
}
