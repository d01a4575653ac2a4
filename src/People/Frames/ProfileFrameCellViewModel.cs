/*
 * Backs one frame's cell: its picture and texts, its state, its timer and whether it is new.
 * InitializeInternal takes the frame from the data, and the properties work out the rest from it
 * and the managers whenever they are asked. A tap or a wait of five seconds marks the frame as
 * seen. The tap also goes to the parent if that is an IFramePicker, which decides what happens
 * next.
 */
using Lexaloo.Board;
using Lexaloo.Common.Customisation;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>A frame round the player's own picture.</summary>
public sealed class ProfileFrameCellViewModel : ViewModelBase, IViewableCustomization
{
    /// <summary>Whoever had it before his eyes so long has seen it.</summary>
    private const float MarkAsSeenDelayInSeconds = 5;

    private FrameInfo? _frame;
    /// <summary>
    /// Set while the wait runs, so that a second call of DelayedMarkViewed doesn't start another.
    /// </summary>
    private Routine? _markAsSeen;

    public UserModel? User => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? ProfileFrame => _frame?.FrameImage;

    public bool HasProfileFrame => ProfileFrame is not null;

    public string FrameName => _frame?.FrameName ?? "";

    public string Origin => _frame?.Origin ?? "";

    /// <summary>What is still to be earned is no news.</summary>
    public bool ShowsAsNew =>
        IsNew
        && CurrentStatus != ProfileFrameState.NotOwned
        && ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.GamesListProfileInventoryProfileFrames);

    /// <summary>
    /// False without a frame, and for the empty frame too, which has no product and so counts as
    /// seen.
    /// </summary>
    private bool IsNew => _frame is { HasBeenSeen: false };

    public bool IsSelected => _frame is { } frame && ParentViewModel is IFramePicker picker && picker.IsSelected(frame);

    public ProfileFrameState CurrentStatus =>
        _frame is null ? ProfileFrameState.NotOwned : ModelRoot.ProfileFramesManager.GetState(_frame);

    /// <summary>It can be earned in this season only.</summary>
    public bool ShowTimer => _frame is { Section: CustomizationSection.Earnable } && Timer > 0;

    /// <summary>In seconds.</summary>
    public long Timer =>
        ModelRoot.Find<IRewardsPassManager>()?.TimeLeftInCurrentSeason is > 0 and var left
            ? left
            : ModelRoot.ConfigManager.CurrentConfiguration.ProfileFrameLimitTimeLeftToEarn;

    public void OnButtonClick()
    {
        if (_frame is not { } frame)
            return;
        InventoryTaxonomy.TrackProfileFrameIconClicked(frame.FrameId, frame.FeatureSource);
        MarkAsSeen(frame);
        (ParentViewModel as IFramePicker)?.OnFrameSelected(frame);
    }

    public void DelayedMarkViewed()
    {
        // IsNew is true only with a frame, so the ! holds.
        if (IsNew)
            _markAsSeen ??= StartRoutine(DelayedMarkViewedRoutine(_frame!));
    }

    /// <summary>The player looks at another one.</summary>
    public void UpdateSelection() => NotifyPropertyChanged(nameof(IsSelected));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a frame in the data nothing is set up, neither the base nor the event.
        if (data is not [FrameInfo frame, ..])
            return;
        _frame = frame;
        base.InitializeInternal(parent, data);
        // Putting one frame on takes another off, so each cell asks for its state anew, whichever
        // frame was chosen.
        Events.Add<ProfileFramesEquipClickedEvent>(() => NotifyPropertyChanged(nameof(CurrentStatus)));
        NotifyEverything();
    }

    protected override void OnDisabled()
    {
        // Lets DelayedMarkViewed start a new wait when the cell is shown again.
        _markAsSeen = null;
        base.OnDisabled();
    }

    /// <param name="frame">The cell may show another one by then.</param>
    private IEnumerator<object?> DelayedMarkViewedRoutine(FrameInfo frame)
    {
        yield return Wait.Seconds(MarkAsSeenDelayInSeconds);
        _markAsSeen = null;
        MarkAsSeen(frame);
    }

    private void MarkAsSeen(FrameInfo frame)
    {
        ModelRoot.ProfileFramesManager.MarkAsSeen([frame]);
        NotifyPropertyChanged(nameof(ShowsAsNew));
    }
}
