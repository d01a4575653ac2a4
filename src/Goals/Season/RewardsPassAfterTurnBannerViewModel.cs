using Lexaloo.Board;

namespace Lexaloo.Goals;

/// <summary>After a turn: prizes of the season wait.</summary>
public sealed class RewardsPassAfterTurnBannerViewModel : AfterTurnBannerViewModel
{
    public AssetRef<object>? Sign => AssetRef.Of($"pictures/pass/{ModelRoot.RewardsPassManager.Theme}/icon");

    public int PrizesCount => ModelRoot.RewardsPassManager.Claimables.Count;

    public void OnPress()
    {
        Dialog?.HandleAfterTurnCellCtaPress();
        ModelRoot.PersonalGoalsListUIManager.ShowPersonalGoals();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
