using System.Collections;

namespace Lexaloo.Events;

/// <summary>Tells of a step, and is gone.</summary>
public sealed class DoziRodoDooberWidgetViewModel : DialogViewModelBase
{
    private const float ShowSeconds = 1.5f;

    /// <summary>So long the player sees where he was.</summary>
    private const float SecondsBeforeStep = 0.4f;

    public int DashPointsOwned { get; private set; }

    public int DashPointGoal => ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;

    public LocKey Text => LocMain.Key(ModelRoot.DoziRodoManager.Steps < DashPointGoal ? "race_step" : "race_step_last");

    public string Count => $"{DashPointsOwned} / {DashPointGoal}";

    public float FillValue => (float)DashPointsOwned / DashPointGoal;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        DashPointsOwned = ModelRoot.DoziRodoManager.Steps - 1;
        NotifyEverything();
        StartRoutine(Step());
        CloseAfterSeconds(ShowSeconds);
    }

    private IEnumerator Step()
    {
        yield return Wait.Seconds(SecondsBeforeStep);
        DashPointsOwned++;
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("doziRodoLeaderboardProgress");
    }
}
