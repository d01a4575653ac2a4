using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Something that is shown by a template.</summary>
[ProtoClass(310)]
public class ProtoPrefab : ProtoData
{
    [ProtoMember(1)]
    [Address(AddressKind.Template)]
    public string? PrefabPath { get; set; }
}
