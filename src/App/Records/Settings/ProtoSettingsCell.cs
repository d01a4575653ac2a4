using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>A row of the settings screen. Its id is the name of the setting that it switches, or of what it does, with "Cell".</summary>
[ProtoClass(550)]
public sealed class ProtoSettingsCell : ProtoData
{
    [ProtoMember(1)]
    public SettingsListSectionType Section { get; set; }

    /// <summary>In its section; the lowest comes first.</summary>
    [ProtoMember(2)]
    public int Place { get; set; }

    [ProtoMember(3)]
    public SettingsCellType CellType { get; set; }

    [ProtoMember(4)]
    [TextKey]
    public string? TitleText { get; set; }

    [ProtoMember(5)]
    [Address(AddressKind.Picture)]
    public string? Icon { get; set; }

    /// <summary>Where a way on leads. The row shows only while there is such a screen.</summary>
    [ProtoMember(6)]
    public NavigationRoute Route { get; set; }

    /// <summary>The name of the setting.</summary>
    public string Item => Id.EndsWith("Cell", StringComparison.Ordinal) ? Id[..^4] : Id;
}
