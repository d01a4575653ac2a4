/*
 * Shows one timed helper, whose type comes with the initialization data. The values are read from
 * the managers at each call; only the change to expiring soon is reported later, through Moments.
 */
using Lexaloo.Common.Time;

namespace Lexaloo.Board;

/// <summary>A helper that costs nothing now, and how long.</summary>
public sealed class TimedPowerupViewModel : ViewModelBase
{
    private PowerupType _type;
    private Moments? _moments;

    public IAssetRef<object>? PowerupSprite => Product?.ClientDefinition?.IconRef;

    /// <summary>
    /// Empty when the type has no product; the sprite is looked up by the same key.
    /// </summary>
    public string NameKey => ModelRoot.PowerupManager.GetProductId(_type) ?? "";

    public int ExpiryTimeSeconds => ModelRoot.PowerupManager.GetTimeLeftInSeconds(_type);

    public bool IsExpiring => ModelRoot.PowerupManager.IsTimedPowerUpImminentlyExpiring(_type);

    private CoinProductModel? Product => ModelRoot.EconomyManager.GetOrAddCoinProduct(NameKey);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _type))
            return;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        // Initialization may come again, and the former moments would go on calling
        // UpdateExpiring.
        _moments?.Dispose();
        _moments = new Moments(ModelRoot.RealtimeScheduler);
        _moments.Changed += (_, _) => UpdateExpiring();
        UpdateExpiring();
    }

    protected override void OnDestroyed()
    {
        _moments?.Dispose();
        base.OnDestroyed();
    }

    private void UpdateExpiring()
    {
        NotifyPropertyChanged(nameof(IsExpiring));
        // The result isn't needed: asking names the moment at which the threshold is reached, so
        // that Changed can bring the next look.
        _moments!.HasCome(
            ModelRoot.PowerupManager.GetTimedPowerupExpiryTime(_type) - PowerupManager.AboutToExpireThreshold
        );
    }
}
