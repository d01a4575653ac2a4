/*
 * Lists the opponents of the player's top streaks. The list is a snapshot, taken at initialization
 * and again whenever the current player's stats change, and both ways go through ShowOpponents.
 */
namespace Lexaloo.People;

/// <summary>With whom the player keeps playing, in the own profile.</summary>
public sealed class TopStreaksViewModel : ViewModelBase, IEventSubscriber<UserStatsUpdatedEvent>
{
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
        Events.Add<UserStatsUpdatedEvent>(this);
        ShowOpponents();
    }

    private void ShowOpponents()
    {
        // The order is that of StreaksUIManager. When it says not to show streaks, the list
        // becomes empty and HasOpponents false.
        TopOpponents = ModelRoot.StreaksUIManager.ShouldShowOnLocalProfile
            ? ModelRoot.StreaksUIManager.GetTopOpponentsOrdered()
            : [];
        NotifyPropertyChanged(nameof(TopOpponents));
        // HasOpponents is derived from the list, so it needs its own notice or bindings to it
        // would go stale.
        NotifyPropertyChanged(nameof(HasOpponents));
    }
}
