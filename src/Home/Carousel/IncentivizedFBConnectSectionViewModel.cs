using Lexaloo.People;

namespace Lexaloo.Home;

/// <summary>Offers coins above the games for connecting a social network.</summary>
public sealed class IncentivizedFBConnectSectionViewModel : FeatureCarouselSectionViewModel
{
    public static int CoinCount => ModelRoot.IncentivizedFBConnectUIManager.CoinCount;

    public static string SubtitleCoinKey => ModelRoot.IncentivizedFBConnectUIManager.WidgetSubtitleKey;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        ModelRoot.IncentivizedFBConnectUIManager.ConnectFrom("FeatureCarousel");
    }
}
