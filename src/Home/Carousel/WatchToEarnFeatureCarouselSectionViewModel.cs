using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Home;

/// <summary>Offers coins for a scene, above the games.</summary>
public sealed class WatchToEarnFeatureCarouselSectionViewModel : FeatureCarouselSectionViewModel
{
    public static int CoinRewardAmount => Scenes.CoinRewardAmount;

    private static WatchToEarnUIManager Scenes => ModelRoot.WatchToEarnUIManager;

    public override void OnSectionClick()
    {
        base.OnSectionClick();
        Scenes.RegisterFeatureCarouselClick();
        Scenes
            .ShowWatchToEarn(WatchToEarnSurfacingPoint.FeatureCarousel, shouldShowRewardDialog: true)
            .DoNotAwait(Log<WatchToEarnFeatureCarouselSectionViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Scenes.ReportSurfaced(WatchToEarnSurfacingPoint.FeatureCarousel);
        NotifyPropertyChanged(nameof(CoinRewardAmount));
    }
}
