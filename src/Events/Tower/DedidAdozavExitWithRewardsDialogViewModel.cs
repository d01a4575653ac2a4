namespace Lexaloo.Events;

/// <summary>Asks whether to leave with what was won, and says when the player is safe again.</summary>
public sealed class DedidAdozavExitWithRewardsDialogViewModel
    : DialogViewModelBase,
        IEventSubscriber<DedidAdozavChallengeEndedEvent>
{
    private DedidAdozavScreenViewModel? _screen;

    public IReadOnlyList<DedidAdozavRewardWithQuantity> AccumulatedRewards => _screen?.AccumulatedRewards ?? [];

    /// <summary>The next level on which no card ends the climb.</summary>
    public int NextSafeLevel => Goal?.SafeLevels.Find(level => level > Goal.CurrentLevel) ?? 0;

    public string SafetyKey =>
        Goal is null ? "tower_leave_body"
        : Goal.SafeUntil(Goal.ProtectedLevels) >= Goal.CurrentLevel ? "tower_leave_safe"
        : NextSafeLevel > 0 ? "tower_leave_next"
        : "tower_leave_top";

    private static DedidAdozavUserGoalData? Goal => ModelRoot.DedidAdozavManager.UserGoalData;

    public void OnExitPress()
    {
        DedidAdozavTaxonomy.TrackPlayerClicksExitWithRewardConfirmationDialog(exitedWithRewards: true);
        ModelRoot.SoundSystem.OnAudioEvent("dedidAdozavExitWithRewardsChoose");
        Close();
        _screen!.OnLeave();
    }

    public void OnGoBackPress()
    {
        DedidAdozavTaxonomy.TrackPlayerClicksExitWithRewardConfirmationDialog(exitedWithRewards: false);
        Close();
    }

    /// <summary>The tower behind it sees to the prizes.</summary>
    public void OnEvent(DedidAdozavChallengeEndedEvent eventData) => Close();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _screen))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<DedidAdozavChallengeEndedEvent>(this);
        NotifyEverything();
    }
}
