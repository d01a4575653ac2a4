using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>How one kind of entry looks in a list that many features fill.</summary>
[ProtoClass(552)]
public sealed class ProtoListCell : ProtoPrefab
{
    [ProtoMember(2)]
    public FeatureList List { get; set; }

    /// <summary>By its name in code, as in "PickMyMatch".</summary>
    [ProtoMember(3)]
    public string Kind { get; set; } = "";

    /// <summary>Stands above a section that has a title.</summary>
    [ProtoMember(4)]
    [Address(AddressKind.Template)]
    public string? HeaderPath { get; set; }

    /// <summary>Stands below a section that shows only its first entries.</summary>
    [ProtoMember(5)]
    [Address(AddressKind.Template)]
    public string? ButtonPath { get; set; }
}
