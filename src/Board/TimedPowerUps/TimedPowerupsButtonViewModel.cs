/*
 * Keeps the button's visibility and time in step with the helpers that are active. Update runs at
 * the start, when the inventory changes and when the countdown moves on, and each run asks for the
 * next step.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>Is there while a helper costs nothing, and says for how long.</summary>
public sealed class TimedPowerupsButtonViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    private Moments? _moments;

    public bool IsAnyActive => SecondsLeft > 0;

    /// <summary>Of the one that ends last.</summary>
    public string TimeLeft => LocTimeUtils.SecondsAsFormattedString(SecondsLeft, 1) ?? "";

    /// <summary>
    /// The types come sorted by their end, so the last has the most time. No active helper and no
    /// manager both give 0.
    /// </summary>
    private static int SecondsLeft =>
        ModelRoot
            .Find<TimedPowerUpManager>()
            ?.ActiveTimedPowerupTypes.Select(ModelRoot.PowerupManager.GetTimeLeftInSeconds)
            .LastOrDefault()
        ?? 0;

    public void OnClicked() => ModelRoot.DialogManager.SpawnDialogWithData<TimedPowerupsSummaryDialogViewModel>();

    public void OnEvent(InventoryUpdatedEvent eventData) => Update();

    protected override void HandleModelRootReady()
    {
        Events.Add<InventoryUpdatedEvent>(this);
        // Must be there before the first Update, which would otherwise start no countdown.
        _moments = new Moments(ModelRoot.RealtimeScheduler);
        _moments.Changed += (_, _) => Update();
        Initialize();
        Update();
    }

    protected override void OnDestroyed()
    {
        _moments?.Dispose();
        base.OnDestroyed();
    }

    private void Update()
    {
        NotifyPropertyChanged(nameof(IsAnyActive));
        NotifyPropertyChanged(nameof(TimeLeft));
        // At zero nothing more is asked for; a new prize comes in through the inventory event.
        if (SecondsLeft is > 0 and var seconds)
            _moments?.FollowCountdown(seconds);
    }
}
