using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A row of the settings screen. Its id is the name of the setting that it switches, or of what it does.</summary>
[ProtoClass(550)]
public sealed class ProtoSettingsCell : ProtoData
{
    [ProtoMember(1)]
    public SettingsSection Section { get; set; }

    /// <summary>In its section; the lowest comes first.</summary>
    [ProtoMember(2)]
    public int Place { get; set; }

    [ProtoMember(3)]
    public bool IsToggle { get; set; }

    [ProtoMember(4)]
    [TextKey]
    public string? TitleText { get; set; }

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? Icon { get; set; }
}
