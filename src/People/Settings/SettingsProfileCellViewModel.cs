namespace Lexaloo.People;

/// <summary>Shows the player and leads to his profile. Says if his address isn't proved to be his.</summary>
public sealed class SettingsProfileCellViewModel : ViewModelBase
{
    private ProtoSettingsCell _cell = new();

    public LocKey TitleKey => LocMain.Key(_cell.TitleText ?? "");

    public static UserModel? Player => ModelRoot.UserManager.CurrentUser;

    public static string PlayerName => Player?.DisplayName ?? "";

    public static bool IsEmailUnproved =>
        ModelRoot.IrvoPostAuthManager is { HasIrvoEmail: true, IsIrvoEmailVerified: false };

    public void Press() => ModelRoot.NavigationManager.NavigateTo(_cell.Route);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _cell = (ProtoSettingsCell)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
