namespace Lexaloo.Events;

/// <summary>Tells of a step, and is gone.</summary>
public sealed class DoziRodoDooberWidgetViewModel : DialogViewModelBase
{
    private const float ShowSeconds = 1.5f;

    public int DashPointsOwned => ModelRoot.DoziRodoManager.Steps;

    public int DashPointGoal => ModelRoot.DoziRodoManager.CurrentTierData?.DashPointGoal ?? 1;

    public string Count => $"{DashPointsOwned} / {DashPointGoal}";

    public float FillValue => (float)DashPointsOwned / DashPointGoal;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
        ModelRoot.SoundSystem.OnAudioEvent("doziRodoLeaderboardProgress");
        CloseAfterSeconds(ShowSeconds);
    }
}
