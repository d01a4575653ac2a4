namespace Lexaloo.Store;

/// <summary>Offers coins for connecting a social network.</summary>
public sealed class IncentivizedFBConnectStoreViewModel : ViewModelBase
{
    /// <summary>Where it stands, as it's counted.</summary>
    [Set]
    public string SurfacingPoint { get; set; } = "Store";

    public static int CoinCount => Offer?.CoinCount ?? 0;

    public string SubtitleKey { get; private set; } = "";

    private static IIncentivizedFBConnectUIManager? Offer => ModelRoot.Find<IIncentivizedFBConnectUIManager>();

    public void FacebookConnectClicked() => Offer?.ConnectFrom(SurfacingPoint);

    /// <param name="data">May begin with the text that says what the player gets.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        SubtitleKey = data is [string text, ..] ? text : Offer?.WidgetSubtitleKey ?? "";
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(SubtitleKey));
    }
}
