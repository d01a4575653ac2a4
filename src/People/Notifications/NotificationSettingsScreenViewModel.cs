namespace Lexaloo.People;

/// <summary>Whether the desktop may tell the player something while he looks at another window.</summary>
public sealed class NotificationSettingsScreenViewModel : DialogViewModelBase
{
    public static bool AreAllowed => ModelRoot.BriskoPushNotification.AreAllowed;

    public void OnTogglePressed()
    {
        ModelRoot.BriskoPushNotification.AreAllowed = !AreAllowed;
        NotifyPropertyChanged(nameof(AreAllowed));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(AreAllowed));
    }
}
