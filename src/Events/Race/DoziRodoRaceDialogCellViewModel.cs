using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>One of the races, above the lanes.</summary>
public sealed class DoziRodoRaceDialogCellViewModel : ViewModelBase
{
    private DoziRodoTiersData _race = new();
    private int _index;

    public int TierNumber => _index + 1;

    public bool IsCompleted => _index < Wins;

    public bool IsLocked => _index > Wins;

    public bool IsCurrent => !IsCompleted && !IsLocked;

    public int Goal => _race.DashPointGoal;

    public IAssetRef<object>? TierIcon => AssetRef.Of($"pictures/events/race/tier-{TierNumber}");

    /// <summary>Whoever has won the last race may get another one than before.</summary>
    public IAssetRef<object>? BoxIcon => RaceBox.GetIcon(ModelRoot, Reward);

    private string? Reward => IsCurrent ? ModelRoot.DoziRodoManager.CurrentReward : _race.Reward;

    /// <summary>What the player has won counts at once.</summary>
    private static int Wins =>
        ModelRoot.DoziRodoManager.CurrentRaceStatus == RaceStatus.Complete
            ? int.MaxValue
            : ModelRoot.DoziRodoManager.CurrentTier;

    public void OnBoxPressed() => ModelRoot.ShowContentsOfBox(Reward);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out DoziRodoTiersData race, out int index))
            return;
        base.InitializeInternal(parent, data);
        (_race, _index) = (race, index);
        NotifyEverything();
    }
}
