/*
 * Shows one prize with icon, quantity and a tooltip, all derived from Reward. Initialization sets
 * Reward before it notifies, so that the bindings read the new prize.
 */
using Lexaloo.Store;

namespace Lexaloo.Events;

/// <summary>Something that was won, or can be. A tap says what it is good for.</summary>
public sealed class DedidAdozavRewardCellViewModel : ViewModelBase
{
    /// <summary>
    /// Starts as an empty prize, so the properties have an object to read before initialization.
    /// </summary>
    public DedidAdozavRewardWithQuantity Reward { get; private set; } = new();

    public IAssetRef<object>? Icon => ModelRoot.RewardsUIManager.GetRewardIcon(new MysteryBoxNormalReward(Reward.Id));

    public string Quantity => DedidAdozavUIManager.QuantityToDisplay(Reward);

    public string TooltipTitle => StoreManager.GetNameKey(Reward.Id);

    public string TooltipDescription => StoreManager.GetDescriptionKey(Reward.Id);

    public TooltipData RewardDescriptionTooltip { get; private set; } = TooltipData.Hide;

    public void OnTap()
    {
        // The dialog around the cell decides which place is tracked; any other root counts as the
        // rack.
        DedidAdozavTaxonomy.TrackPlayerViewsRewardTooltip(
            RootDialogViewModel switch
            {
                DedidAdozavDesperateBuyDialogViewModel => "desperate_buy_dialog",
                DedidAdozavExitWithRewardsDialogViewModel => "exit_with_rewards",
                _ => "reward_rack",
            },
            Reward
        );
        RewardDescriptionTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(RewardDescriptionTooltip));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The int isn't used but belongs to the expected arguments: the screen passes 0 with its
        // flying prize.
        if (!ValidateArguments(data, out DedidAdozavRewardWithQuantity reward, out int _))
            return;
        Reward = reward;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
