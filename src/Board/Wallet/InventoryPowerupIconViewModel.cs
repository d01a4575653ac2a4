using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>How many the player has of one helper. A tap says what it does.</summary>
public sealed class InventoryPowerupIconViewModel : ViewModelBase, IEventSubscriber<InventoryBalanceUpdatedEvent>
{
    private EventHandle<InventoryBalanceUpdatedEvent>? _balanceUpdated;
    private InventoryItemModel? _item;

    public string NumUses => ModelRoot.PowerupManager.GetUsesText(_item?.Uses ?? 0);

    public IAssetRef<object>? IconImage
    {
        get
        {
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
        TooltipState = TooltipData.Show;
        NotifyPropertyChanged(nameof(TooltipState));
    }

    public void OnEvent(InventoryBalanceUpdatedEvent eventData) => NotifyPropertyChanged(nameof(NumUses));

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _item, out int _))
            return;
        base.InitializeInternal(parent, data);
        if (_balanceUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _balanceUpdated);
        NotifyPropertyChanged(nameof(NumUses));
        NotifyPropertyChanged(nameof(IconImage));
        NotifyPropertyChanged(nameof(TooltipDescription));
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _balanceUpdated);
        base.OnDestroyed();
    }
}
