using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>The flame beside somebody, and the days that it burns.</summary>
public sealed class StreaksCapsuleViewModel : ViewModelBase, IEventSubscriber<UserStatsUpdatedEvent>
{
    private EventHandle<UserStatsUpdatedEvent>? _statsUpdated;
    private UserModel? _opponent;

    public bool HasStreak => _opponent is { } user && ModelRoot.StreaksUIManager.IsStreakValid(user.HqxId);

    public int Streak => _opponent is { } user ? ModelRoot.StreaksUIManager.GetStreakForID(user.HqxId) : 0;

    public bool Expiring => _opponent is { } user && ModelRoot.StreaksUIManager.IsStreakExpiringForUser(user.HqxId);

    public AssetRef<object>? Image =>
        _opponent is { } user ? ModelRoot.StreaksUIManager.GetImageForStreak(user.HqxId) : null;

    public void OnPress()
    {
        StreaksTaxonomy.TrackStreakWidgetPress(
            isEog: false,
            Expiring,
            Streak,
            ModelRoot.UserManager.CurrentUser?.HqxId
        );
        if (Expiring)
        {
            StreaksTaxonomy.TrackExpiringDialogView("gamelist");
            ModelRoot.DialogManager.SpawnStandardDialog("StreaksWarningDialog");
            return;
        }
        StreaksTaxonomy.TrackInfoDialogView("gamelist");
        ModelRoot.DialogManager.SpawnDialogWithData<StreaksInfoDialogViewModel>();
    }

    public void OnEvent(UserStatsUpdatedEvent eventData)
    {
        if (eventData.HqxId == ModelRoot.UserManager.CurrentUserId)
            NotifyPropertiesChanged();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _opponent = data[0] as UserModel;
        base.InitializeInternal(parent, data);
        if (_statsUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _statsUpdated);
        NotifyPropertiesChanged();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _statsUpdated);
        base.OnDestroyed();
    }

    private void NotifyPropertiesChanged()
    {
        NotifyPropertyChanged(nameof(HasStreak));
        NotifyPropertyChanged(nameof(Streak));
        NotifyPropertyChanged(nameof(Expiring));
        NotifyPropertyChanged(nameof(Image));
    }
}
