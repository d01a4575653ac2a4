/*
 * Shows a purchasable item by name and price, and passes a purchase on to the parent.
 */
using Brisko.Payments.IAP;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

public sealed class SampleProductViewModel : ViewModelBase
{
    private PurchasableItem? _item;

    /// <summary>
    /// Only the part after the last dot is shown: shop.coins becomes coins.
    /// </summary>
    public string ProductName => _item?.ProductCode.Split('.')[^1] ?? "";

    public string? Price => _item?.DisplayPrice;

    public void Buy() => (ParentViewModel as SamplePurchasesViewModel)?.Buy(_item!);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Without a fitting item the base isn't initialised.
        if (ValidateArguments(data, out _item!))
            base.InitializeInternal(parent, data);
    }
}
