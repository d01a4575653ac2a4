/*
 * Picks a row's prefab by the CellType of its cell; null data throws.
 */
namespace Lexaloo.People;

public sealed class SettingsListCellResolver : PrefabResolverBase<SettingsCellType, ViewModelBase>
{
    protected override SettingsCellType GetSwitchDataFromObject(object? data) => ((ProtoSettingsCell)data!).CellType;
}
