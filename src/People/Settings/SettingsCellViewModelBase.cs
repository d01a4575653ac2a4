/*
 * Holds what the rows of the settings screen share: the cell they show, its icon, its title and
 * its place in the section. InitializeInternal fills these from data before it notifies, so a
 * derived class may use Item and Route once the base call has returned. What a tap does is left to
 * Press.
 */
namespace Lexaloo.People;

/// <summary>A row of the settings screen. The rows of a section are one card.</summary>
public abstract class SettingsCellViewModelBase : ViewModelBase
{
    private ProtoSettingsCell _cell = new();
    private Handle<Sprite> _icon;

    [Set, RequireField]
    public Picture Icon { get; set; } = null!;

    public virtual LocKey TitleKey => LocMain.Key(_cell.TitleText ?? "");

    public bool IsFirst { get; private set; }

    public bool IsLast { get; private set; }

    protected SettingsListItem Item { get; private set; }

    protected NavigationRoute Route => _cell.Route;

    public abstract void Press();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var (index, section) = ((int)data[1]!, (SettingsSectionModel)data[2]!);
        _cell = (ProtoSettingsCell)data[0]!;
        // A text that Enum.Parse can't read as an item throws here, before the icon is loaded.
        Item = Enum.Parse<SettingsListItem>(_cell.Item);
        (IsFirst, IsLast) = (index == 0, index == section.Count() - 1);
        base.InitializeInternal(parent, data);
        ShowIcon();
        NotifyEverything();
    }

    protected override void OnDestroyed()
    {
        _icon.Release();
        base.OnDestroyed();
    }

    private void ShowIcon()
    {
        var icon = Content.Load<Sprite>(_cell.Icon ?? "");
        Icon.Sprite = icon.WaitInPlace();
        _icon.Release();
        _icon = icon;
    }
}
