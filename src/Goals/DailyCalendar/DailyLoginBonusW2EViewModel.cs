/*
 * Offers coins for watching a scene from the store. Setting up the view reports the offer as
 * surfaced; a click is counted first and then starts the scene without waiting for its end.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>In the store, once today's gift is taken: coins for a scene.</summary>
public sealed class DailyLoginBonusW2EViewModel : ViewModelBase
{
    public static int CoinRewardAmount => Scenes.GetCoinRewardAmount(WatchToEarnSurfacingPoint.DailyBonus);

    private static WatchToEarnUIManager Scenes => ModelRoot.WatchToEarnUIManager;

    public void W2EClicked()
    {
        DailyLoginBonusV2Taxonomy.W2EClick(rewardFlow: false, CoinRewardAmount);
        Watch().DoNotAwait(Log<DailyLoginBonusW2EViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Scenes.ReportSurfaced(WatchToEarnSurfacingPoint.DailyBonus);
        WatchToEarnTaxonomy.TrackWatchToEarnButtonShowing(WatchToEarnSurfacingPoint.DailyBonus);
        // The amount is computed on each read and announces no change itself, so the view is told
        // here.
        NotifyPropertyChanged(nameof(CoinRewardAmount));
    }

    private static async Task Watch()
    {
        // Awaited so that the store hears of it only afterwards; if this throws, no event goes
        // out.
        await Scenes.ShowWatchToEarn(WatchToEarnSurfacingPoint.DailyBonus, shouldShowRewardDialog: true);
        // The offer goes with the day's last scene.
        GameEventBus.Instance.Dispatch(StoreUpdatedEvent.Instance);
    }
}
