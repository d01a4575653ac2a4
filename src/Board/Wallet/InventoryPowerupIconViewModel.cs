/*
 * Gives the remaining uses, the icon and the tooltip of one inventory item. InitializeInternal
 * takes the item, subscribes to balance events and announces everything; after that a balance
 * event announces just NumUses, which is computed anew when read.
 */
namespace Lexaloo.Board;

/// <summary>How many the player has of one helper. A tap says what it does.</summary>
public sealed class InventoryPowerupIconViewModel : ViewModelBase, IEventSubscriber<InventoryBalanceUpdatedEvent>
{
    private InventoryItemModel? _item;

    public string NumUses =>
        ModelRoot.PowerupManager.GetUsesText(ModelRoot.PowerupManager.GetRemainingUses(_item?.ProductIdentifier));

    public IAssetRef<object>? IconImage
    {
        get
        {
            // Without an item nothing is looked up and the icon is null. The icon made for the HUD
            // goes before the general one.
            var definition = _item is null
                ? null
                : ModelRoot.EconomyManager.GetOrAddCoinProduct(_item.ProductIdentifier).ClientDefinition;
            return definition?.InventoryHUDIconRef ?? definition?.IconRef;
        }
    }

    public string TooltipDescription => $"{_item?.ProductIdentifier}_description";

    public TooltipData TooltipState { get; private set; } = TooltipData.Hide;

    public void OnTapTooltip()
    {
        TooltipState = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipState));
    }

    public void OnEvent(InventoryBalanceUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumUses));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Data that does not fit ends here, before the subscription.
        if (!ValidateArguments(data, out _item, out int _))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryBalanceUpdatedEvent>(this);
        NotifyEverything();
    }
}
