/*
 * Shows the duration and price of one boost package, set in InitializeInternal, and hands it to
 * GuildsTrophyUIManager to buy when pressed.
 */
namespace Lexaloo.Clubs;

/// <summary>A boost that can be bought.</summary>
public sealed class GuildsTrophyBoostWidgetButtonViewModel : ViewModelBase
{
    private PackageModel? _package;

    /// <summary>
    /// GuildsTrophyManager adds up the seconds of the package's products, and partLimit keeps the
    /// text to a single unit. It is empty until there is a package.
    /// </summary>
    public string DurationText =>
        _package is null
            ? ""
            : LocTimeUtils.SecondsAsFormattedString(
                ModelRoot.GuildsTrophyManager.GetDurationForBoostPackage(_package),
                partLimit: 1
            ) ?? "";

    public int Cost => _package?.CoinCost ?? 0;

    public void OnButtonPress()
    {
        if (_package is not null)
            ModelRoot
                .GuildsTrophyUIManager.PurchaseTrophyBoost(_package)
                .DoNotAwait(Log<GuildsTrophyBoostWidgetButtonViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _package = (PackageModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
