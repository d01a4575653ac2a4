/*
 * Decides where the icon on home goes, and shows, moves or hides it through the ad engine.
 * AdsDAPIconVisibility asks FindDapPlace when something it watches changes, lays out its box by
 * the answer and calls ShowDap with device pixels, or HideDap when there is no place. _dapRect
 * remembers what is on show, so repeated calls change nothing. What becomes of icon and ad comes
 * back as notices to TakeDap, which only tracks them.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

// An icon on home that leads to an ad. Only a device with ads of its own has one.
public sealed partial class AdsManager
{
    private readonly Observable<bool> _inlineNotificationShowing = new(false);
    private (int X, int Y, int Width, int Height)? _dapRect;

    /// <summary>Whether a notice lies over the game.</summary>
    public IReadOnlyObservable<bool> InlineNotificationShowing => _inlineNotificationShowing;

    public bool IsInlineNotificationShowing
    {
        // AdsDAPIconVisibility watches this value, so a notice takes the icon away with no call
        // from here.
        set => _inlineNotificationShowing.Value = value;
    }

    /// <returns>Where the icon belongs, from its corner of home; none when there is to be no icon now.</returns>
    internal Area? FindDapPlace()
    {
        if (
            !_isDravSdkInitialized.Value
            || _inlineNotificationShowing.Value
            || FindSlot("Dap") == ""
            || _experiments.GetOptimization(ExvoOptimizations.DRAVDynamicAdPlacement) is not { } experiment
            || !experiment.IsOn()
        )
            return null;
        Area place = new(Read("x"), Read("y"), Read("width"), Read("height"));
        // A variable that is missing reads as 0: with width 120 and no height there is no icon,
        // while x and y may well be 0.
        return place is { Width: > 0, Height: > 0 } ? place : null;

        int Read(string name) => experiment.GetOrDefaultVariable(name, 0);
    }

    /// <summary>In pixels of the device, from the upper left.</summary>
    internal void ShowDap(int x, int y, int width, int height)
    {
        if (_dapRect == (x, y, width, height))
            return;
        // Clears _dapRect, so it has to come before the new place is noted. From (10, 20, 90, 90)
        // to (10, 30, 90, 90) the icon is hidden and shown anew.
        HideDap();
        _dapRect = (x, y, width, height);
        var icon = DravManager.DAPs[FindSlot("Dap")];
        icon.SetPosition(x, y, width, height);
        icon.Show($"{WatchToEarnSurfacingPoint.DapGamelist}");
    }

    internal void HideDap()
    {
        if (_dapRect is null)
            return;
        _dapRect = null;
        DravManager.DAPs.Find(FindSlot("Dap"))?.Hide();
    }

    private static void TakeDap(AdNotice notice)
    {
        // ShowDap names the same surface; if only one changed, tracking would speak of another
        // place than the ad.
        const WatchToEarnSurfacingPoint Place = WatchToEarnSurfacingPoint.DapGamelist;
        switch (notice.Moment)
        {
            case AdMoment.IconLoaded:
                WatchToEarnTaxonomy.TrackWatchToEarnAdRequested(Place, adWasReady: false);
                break;
            case AdMoment.IconDisplayed:
                WatchToEarnTaxonomy.TrackWatchToEarnButtonShowing(Place);
                break;
            case AdMoment.Displayed:
                WatchToEarnTaxonomy.TrackWatchToEarnAdLaunched(Place);
                break;
            case AdMoment.FailedToDisplay:
                WatchToEarnTaxonomy.TrackWatchToEarnAdFailedToLaunch(Place);
                break;
            case AdMoment.FailedToLoad:
                WatchToEarnTaxonomy.TrackWatchToEarnAdAvailable(available: false);
                break;
            case AdMoment.Dismissed:
                WatchToEarnTaxonomy.TrackWatchToEarnAdFinished(Place);
                WatchToEarnTaxonomy.TrackWatchToEarnAdClosed(
                    Place,
                    notice.Args.DidReceiveCredit,
                    notice.Args.ImpressionId
                );
                break;
        }
    }
}
