/*
 * Shows one ladder as a tab. A click sends an event over the bus, and on receiving it the tabs
 * refresh themselves from the selected index, which SoloChallengeUIManager holds. Pressing a cell
 * in a locked ladder sends a second event, which makes the tab of the named ladder show its hint.
 */
namespace Lexaloo.Solo;

/// <summary>A ladder of the sequence.</summary>
public sealed class SoloChallengeSequenceTabViewModel
    : ViewModelBase,
        IEventSubscriber<SoloChallengeMiniLadderTabPressedEvent>,
        IEventSubscriber<SoloChallengeMiniLadderLockedCellPressedEvent>
{
    private SoloChallenge _ladder = null!;

    public string LadderNameKey => SoloChallengeThemeHelper.GetLadderNameKey(_ladder.LadderIndex);
    public string ThemeKey => _ladder.ParentSequence.ThemeKey ?? "";
    public string SequenceId => _ladder.ParentSequence.Id.ToString(CultureInfo.InvariantCulture);
    public bool IsCurrentTabSelected => ModelRoot.SoloChallengeUIManager.CurrentTabSelectedIndex == _ladder.LadderIndex;
    public bool IsLocked => SoloChallengeUIManager.GetIsChallengeLocked(_ladder);

    /// <summary>This ladder has to be finished first.</summary>
    public TooltipData LockedTooltipData { get; private set; } = TooltipData.Hide;

    public void OnTabClicked()
    {
        // Tracked for locked tabs too, with a flag that tells whether the ladder was open.
        SoloChallengeTaxonomy.TrackLadderTabClicked(
            _ladder.LadderIndex,
            !IsLocked,
            SoloChallengeManager.GetEventAndLevelString(_ladder.ParentSequence)
        );
        GameEventBus.Instance.Dispatch(new SoloChallengeMiniLadderTabPressedEvent(_ladder.LadderIndex));
    }

    public void OnLockedTooltipHidden(SceneObject hint) => LockedTooltipData = TooltipData.Hide;

    /// <summary>
    /// All tabs refresh, not just the pressed one, because the one selected before has to lose its
    /// mark.
    /// </summary>
    public void OnEvent(SoloChallengeMiniLadderTabPressedEvent eventData) => NotifyEverything();

    public void OnEvent(SoloChallengeMiniLadderLockedCellPressedEvent eventData)
    {
        // The index names the ladder to be finished, not the locked one that was pressed, so the
        // hint appears on the former.
        if (eventData.MiniLadderTabIndex != _ladder.LadderIndex)
            return;
        LockedTooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(LockedTooltipData));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out SoloChallenge ladder, out int _))
            return;
        _ladder = ladder;
        base.InitializeInternal(parent, data);
        // Guards against subscribing again when the tab is given another ladder.
        if (!IsInitialized)
        {
            Events.Add<SoloChallengeMiniLadderTabPressedEvent>(this);
            Events.Add<SoloChallengeMiniLadderLockedCellPressedEvent>(this);
        }
        NotifyEverything();
    }
}
