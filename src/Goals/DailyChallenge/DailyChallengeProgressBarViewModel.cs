/*
 * Turns the points of the daily challenge into values to bind to: the goal, the points capped at
 * it, and a fraction. Show announces them once at initialization and again at each
 * DailyChallengeProgressedEvent.
 */
namespace Lexaloo.Goals;

/// <summary>How far the player has got today.</summary>
public class DailyChallengeProgressBarViewModel : ViewModelBase
{
    public int TargetPoints => Challenge.TargetPoints;

    public int DailyChallengeProgress => Math.Min(Challenge.Points, TargetPoints);

    /// <summary>
    /// A goal of 0 gives 0 and not NaN. The cast keeps the fraction: 30 of 120 points give 0.25.
    /// </summary>
    public float CurrentProgressAsFloat => TargetPoints == 0 ? 0 : (float)DailyChallengeProgress / TargetPoints;

    protected static DailyChallengeManager Challenge => ModelRoot.DailyChallengeManager;

    public void OnInfoButtonPressed() => ModelRoot.DailyChallengeUIManager.ShowWelcomeDialog();

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<DailyChallengeProgressedEvent>(Show);
        Show();
    }

    protected virtual void Show()
    {
        NotifyPropertyChanged(nameof(TargetPoints));
        NotifyPropertyChanged(nameof(DailyChallengeProgress));
        NotifyPropertyChanged(nameof(CurrentProgressAsFloat));
    }
}
