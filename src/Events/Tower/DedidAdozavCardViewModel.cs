using Lexaloo.Store;

namespace Lexaloo.Events;

public sealed class DedidAdozavCardViewModel : ViewModelBase
{
    private TowerCard _card = new(0, null, false, false);

    public bool IsClosed => _card.Held is null;

    public bool HasEnd => _card.Held?.Id == DedidAdozavRewardWithQuantity.Bust;

    public bool HasPrize => !IsClosed && !HasEnd;

    public bool IsChosen => _card.IsChosen;

    public bool CanOpen => _card.CanOpen;

    public IAssetRef<object>? Icon =>
        HasPrize ? ModelRoot.RewardsUIManager.GetRewardIcon(new MysteryBoxNormalReward(_card.Held!.Id)) : null;

    public string Quantity => HasPrize ? $"{_card.Held!.Quantity}" : "";

    public void OnPressed() => (ParentViewModel as DedidAdozavScreenViewModel)?.OnCardPressed(_card.Place);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _card, out int _))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
