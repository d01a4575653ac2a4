using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>A section of the settings screen, with at least one cell.</summary>
public sealed class SettingsSectionModel(SettingsSection section, IReadOnlyList<ProtoSettingsCell> cells)
    : IItemizedSection
{
    public SettingsSection Section => section;

    public string CellType => "Settings";

    public int Count() => cells.Count;

    public object GetItemAtIndex(int index) => cells[index];
}
