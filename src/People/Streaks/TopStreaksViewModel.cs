using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

/// <summary>With whom the player keeps playing, in the own profile.</summary>
public sealed class TopStreaksViewModel : ViewModelBase, IEventSubscriber<UserStatsUpdatedEvent>
{
    private EventHandle<UserStatsUpdatedEvent>? _statsUpdated;

    public IReadOnlyList<UserModel> TopOpponents { get; private set; } = [];

    public bool HasOpponents => TopOpponents.Count > 0;

    public void InfoBtnPressed()
    {
        StreaksTaxonomy.TrackStreakInfoButtonPress();
        ModelRoot.DialogManager.SpawnDialogWithData<StreaksInfoDialogViewModel>();
    }

    public void OnEvent(UserStatsUpdatedEvent eventData)
    {
        if (eventData.HqxId == ModelRoot.UserManager.CurrentUserId)
            ShowOpponents();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_statsUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _statsUpdated);
        ShowOpponents();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _statsUpdated);
        base.OnDestroyed();
    }

    private void ShowOpponents()
    {
        TopOpponents = ModelRoot.StreaksUIManager.ShouldShowOnLocalProfile
            ? ModelRoot.StreaksUIManager.GetTopOpponentsOrdered()
            : [];
        NotifyPropertyChanged(nameof(TopOpponents));
        NotifyPropertyChanged(nameof(HasOpponents));
    }
}
