namespace Lexaloo.People;

/// <summary>A section of the settings screen, with at least one cell.</summary>
public sealed class SettingsSectionModel(SettingsListSectionType type, IReadOnlyList<ProtoSettingsCell> cells)
    : IItemizedSection
{
    public SettingsListSectionType Type => type;

    /// <summary>The first section looks different from all others.</summary>
    public string CellType => type == SettingsListSectionType.EditProfile ? "EditProfile" : "Settings";

    public int Count() => cells.Count;

    public object GetItemAtIndex(int index) => cells[index];
}
