/*
 * Shows the streak with one opponent and opens the fitting dialog when pressed. The opponent is
 * set once at initialization, and the values are asked of StreaksUIManager at each read. The view
 * refreshes when the player's own stats change.
 */
namespace Lexaloo.People;

/// <summary>The flame beside somebody, and the days that it burns.</summary>
public sealed class StreaksCapsuleViewModel : ViewModelBase, IEventSubscriber<UserStatsUpdatedEvent>
{
    /// <summary>
    /// Null when the data held no user; then there is no streak, no image and a count of 0.
    /// </summary>
    private UserModel? _opponent;

    /// <summary>On which screen it is, for what is counted.</summary>
    [Set]
    public string FeatureName { get; set; } = "gamelist";

    public bool HasStreak => _opponent is { } user && ModelRoot.StreaksUIManager.IsStreakValid(user.HqxId);

    public int Streak => _opponent is { } user ? ModelRoot.StreaksUIManager.GetStreakForID(user.HqxId) : 0;

    public bool Expiring => _opponent is { } user && ModelRoot.StreaksUIManager.IsStreakExpiringForUser(user.HqxId);

    public AssetRef<object>? Image =>
        _opponent is { } user ? ModelRoot.StreaksUIManager.GetImageForStreak(user.HqxId) : null;

    /// <summary>
    /// The press is counted with the state it was made in. A streak about to end leads to the
    /// warning, any other state, even no streak, to the general explanation.
    /// </summary>
    public void OnPress()
    {
        StreaksTaxonomy.TrackStreakWidgetPress(FeatureName, Expiring, Streak, ModelRoot.UserManager.CurrentUser?.HqxId);
        if (Expiring)
        {
            StreaksTaxonomy.TrackExpiringDialogView(FeatureName);
            ModelRoot.DialogManager.SpawnStandardDialog("StreaksWarningDialog");
            return;
        }
        StreaksTaxonomy.TrackInfoDialogView(FeatureName);
        ModelRoot.DialogManager.SpawnDialogWithData<StreaksInfoDialogViewModel>();
    }

    public void OnEvent(UserStatsUpdatedEvent eventData)
    {
        // Streaks are kept in the current player's stats, so updates of others, even of the
        // opponent, are passed over.
        if (eventData.HqxId == ModelRoot.UserManager.CurrentUserId)
            NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the base call and the notification, so that bindings find the opponent. The
        // array must hold at least one element.
        _opponent = data[0] as UserModel;
        base.InitializeInternal(parent, data);
        Events.Add<UserStatsUpdatedEvent>(this);
        NotifyEverything();
    }
}
