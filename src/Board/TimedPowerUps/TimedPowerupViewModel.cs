using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>A helper that costs nothing now, and how long.</summary>
public sealed class TimedPowerupViewModel : ViewModelBase
{
    private PowerupType _type;

    public IAssetRef<object>? PowerupSprite => Product?.ClientDefinition?.IconRef;

    public string NameKey => ModelRoot.PowerupManager.GetProductId(_type) ?? "";

    public int ExpiryTimeSeconds => ModelRoot.PowerupManager.GetTimeLeftInSeconds(_type);

    private CoinProductModel? Product => ModelRoot.EconomyManager.GetOrAddCoinProduct(NameKey);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _type))
            return;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(PowerupSprite));
        NotifyPropertyChanged(nameof(NameKey));
        NotifyPropertyChanged(nameof(ExpiryTimeSeconds));
    }
}
