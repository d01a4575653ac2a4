using Lexaloo.Ui;

namespace Lexaloo.Store;

/// <summary>Offers coins for connecting a social network.</summary>
public sealed class IncentivizedFBConnectStoreViewModel : ViewModelBase
{
    public static int CoinCount => Offer?.CoinCount ?? 0;

    public static string SubtitleKey => Offer?.WidgetSubtitleKey ?? "";

    private static IIncentivizedFBConnectUIManager? Offer => ModelRoot.Find<IIncentivizedFBConnectUIManager>();

    public static void FacebookConnectClicked() => Offer?.ConnectFrom("Store");
}
