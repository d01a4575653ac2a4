/*
 * Supplies the ad engine with views for the game's own ads. A creative adapter gets only the name
 * of its template here, while containers, the waiting dialog and the question are cloned and
 * initialized at once through Open. Banners go into the current screen's room if it has one.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

/// <summary>Draws the game's own ads, above everything that the game shows.</summary>
/// <param name="follow">Goes where an ad leads.</param>
/// <param name="findBannerRoom">The screen that has room for banners; without one they lie above everything.</param>
public sealed class AdLayer(Action<string> follow, Func<IAdContainer?> findBannerRoom) : IAdLayer
{
    internal const string Screen = "store/AdScreen";

    private const int LeastCardHeight = 200;
    private const int LeastWideWidth = 600;

    public AdSize BannerSize => FindBannerSize();

    public ICreativeAdapter? CreateCreativeAdapter(LineItem item, AdSize? size, ICreativeAdapterDelegate listener)
    {
        // The order of the cases matters, as height is tested before width: 300 x 250 becomes a
        // box, 728 x 90 a leaderboard and 320 x 50 a strip. A rich ad with a size matches nothing
        // and gets no adapter.
        var template = (item.CreativeType, size) switch
        {
            (AdCreativeType.Image, null) => "store/AdCard",
            (AdCreativeType.Image, { Height: >= LeastCardHeight }) => "store/AdBox",
            (AdCreativeType.Image, { Width: >= LeastWideWidth }) => "store/AdLeaderboard",
            (AdCreativeType.Image, _) => "store/AdStrip",
            (AdCreativeType.Rich, null) => "store/AdScene",
            _ => null,
        };
        return template is null ? null : new HouseCreative(item, template, listener, follow);
    }

    /// <summary>
    /// A screen's own room decides where the banner lies; the place is used only for the strip.
    /// </summary>
    public IAdContainer CreateBannerContainer(BannerPlace place) =>
        findBannerRoom() ?? Open<AdBannerViewModel>("store/AdBanner", place);

    public IAdContainer CreateInterstitialAdContainer(IInterstitialAdContainerDelegate listener) =>
        Open<AdScreenViewModel>(Screen, listener);

    public IDisposable ShowProgressDialog() => Open<AdWaitViewModel>("store/AdWait");

    public IDisposable ShowConfirmationDialog(IReadOnlyDictionary<string, string> texts, Action<bool> answered) =>
        Open<AdQuestionViewModel>("store/AdQuestion", texts, answered);

    /// <returns>What fits the screen as it is now.</returns>
    internal static AdSize FindBannerSize() => Display.IsTablet ? AdSize.Leaderboard : AdSize.Standard;

    /// <summary>
    /// Loads in place, because the callers must return a finished view and not a task. The template
    /// must carry a T, and the data must suit its InitializeInternal.
    /// </summary>
    private static T Open<T>(string template, params object[] data)
        where T : ViewModelBase
    {
        var opened = Content.Load<SceneObject>(template).WaitInPlace()!.Clone(null);
        opened.KeepAcrossScenes = true;
        var model = opened.Get<T>()!;
        model.Initialize(data);
        return model;
    }
}
