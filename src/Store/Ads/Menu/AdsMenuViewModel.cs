/*
 * A menu that loads, shows and drops each kind of ad through a list of slots, every one a name
 * with three actions. What happens comes back by three ways: AdNotice events, the manager's
 * OnCreditValidated, and the results of the menu's own actions. All of them end in Tell, which
 * adds a line and has News and Facts read again. Facts is put together from the manager's present
 * state at each reading.
 */
using Brisko.Ads.Engine;

namespace Lexaloo.Store;

/// <summary>Drives each kind of ad by hand, and tells what becomes of it. It is for the gallery; players never see it.</summary>
public sealed class AdsMenuViewModel : ViewModelBase, IEventSubscriber<AdNotice>
{
    private const string Surface = "menu";
    /// <summary>
    /// Limits only what News shows; _news itself keeps every line.
    /// </summary>
    private const int Lines = 7;

    private readonly List<string> _news = [];
    /// <summary>
    /// Kept so that OnDestroyed unsubscribes from the very manager that InitializeInternal
    /// subscribed to, whatever Ads gives by then.
    /// </summary>
    private DRAVManager? _ads;

    public IReadOnlyList<AdsMenuSlot> Slots { get; private set; } = [];

    /// <summary>The last things that have happened.</summary>
    public string News => string.Join('\n', _news.TakeLast(Lines));

    /// <summary>Who runs the ads, and what was seen last.</summary>
    public string Facts =>
        $"""
            {Ads.RunnerName}{(Ads.IsPaused ? ", paused" : "")}
            Banner: {Where.Size.Width} × {Where.Size.Height}, {Where.Position}
            Run by {Ads.InitializedResult?.Mediator ?? "nobody"}, {Ads.InitializedResult?.NetworkDict.Count
                ?? 0} networks
            Last banner: {Describe(Ads.GetLastBannerImpression())}
            Last screen: {Describe(Ads.GetLastFullScreenImpression())}
            """;

    private static BannerPlace Where => new(AdLayer.FindBannerSize(), BannerPosition.Bottom, UseSafeAreaOnly: true);

    /// <summary>
    /// Merely reading this creates the banner if none is found, which is why the slot's load action
    /// does no more than read it.
    /// </summary>
    private static BannerAd Banner => Ads.BannerAds.Find("banner") ?? Ads.CreateBannerAd("banner", Where);

    private static DRAVManager Ads => ModelRoot.AdsManager.DravManager;

    public void OnEvent(AdNotice eventData) =>
        Tell(
            $"{eventData.SlotName} {eventData.Moment} {eventData.Args.LoadedAdDetails?.CreativeId} {(eventData.Args.DidReceiveCredit ? "with credit" : "")}"
        );

    public void TogglePause()
    {
        // Read before the switch, because Pause may leave IsPaused as it was. If it was false and
        // is still false afterwards, nothing could be paused, and the last of the three texts says
        // so.
        var wasPaused = Ads.IsPaused;
        if (wasPaused)
            Ads.Resume();
        else
            Ads.Pause();
        Tell(
            Ads.IsPaused ? "paused"
            : wasPaused ? "goes on"
            : "nothing pauses: the device has no ads of its own"
        );
    }

    public void AskForConsent() => Ask().DoNotAwait(Log<AdsMenuViewModel>.Instance);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<AdNotice>(this);
        _ads = Ads;
        _ads.OnCreditValidated += TellCredit;
        // The actions ask for Ads and the slot only when they are run, so a slot that was dropped
        // can be loaded or shown again from the same entry.
        Slots =
        [
            new("banner", () => _ = Banner, () => Banner.Show(), () => Ads.BannerAds.Destroy("banner")),
            Make("gallery", Ads.InterstitialAds, ad => ad.Show(Surface)),
            Make("gallery_start", Ads.PrestitialAds, ad => ad.Show()),
            // Only where the game offers scenes do they earn something.
            Make("scene", Ads.RewardedAds, ad => ad.Show($"{WatchToEarnSurfacingPoint.FeatureCarousel}")),
            new(
                "icon",
                () => LoadNative("icon", () => Ads.DAPs["icon"].Precache()),
                () => Ads.DAPs["icon"].Show(Surface),
                () => Ads.DAPs.Destroy("icon")
            ),
            new(
                "content",
                () => LoadNative("content", LoadContent),
                LoadContent,
                () => Ads.CustomContentLoaders.Destroy("content")
            ),
        ];
        NotifyEverything();
    }

    /// <summary>
    /// Serves the tables whose ads share loading and dropping. Only showing is passed in, since
    /// each kind's Show takes other arguments.
    /// </summary>
    private static AdsMenuSlot Make<T>(string slot, AdTable<T> table, Action<T> show)
        where T : class, InterstitialAd =>
        new(slot, () => table[slot].Precache(), () => show(table[slot]), () => table.Destroy(slot));

    /// <summary>
    /// Revenue has four decimals, as a single impression may earn a fraction of a cent: 0.00123 is
    /// shown as 0.0012.
    /// </summary>
    private static string Describe(AdImpressionData? impression) =>
        impression is null
            ? "none"
            : $"{impression.AdImpressionDetails.SlotName} {impression.AdImpressionDetails.CreativeId}, ${impression.AdRevenueDetails.Revenue:0.0000}";

    protected override void OnDestroyed()
    {
        // Otherwise the manager would hold on to this view model and go on telling it of credits.
        // It is null if the menu was never initialized.
        _ads?.OnCreditValidated -= TellCredit;
        base.OnDestroyed();
    }

    /// <summary>
    /// The reward's value comes first; the error message is told only when there is none.
    /// </summary>
    private void TellCredit(Credit credit, CreditAnswer answer) =>
        Tell($"{credit.SurfaceName} credit: {answer.Reward?.Value ?? answer.ErrorMessage}");

    /// <summary>
    /// Loading is tried in any case. The extra line is there because the menu would otherwise stay
    /// silent on a device without native ads.
    /// </summary>
    private void LoadNative(string slot, Action load)
    {
        load();
        if (!Ads.HasNativeAds)
            Tell($"{slot} has nothing to load: the device has no ads of its own");
    }

    private void LoadContent()
    {
        // The handler is added only when there is no loader yet. Added at each press, it would
        // tell the same content several times. The check has to come before the indexer is used,
        // and after a drop the next loader gets its handler here again.
        if (Ads.CustomContentLoaders.Find("content") is null)
            Ads.CustomContentLoaders["content"].ContentLoaded += contents => Tell($"content Loaded {contents.Count}");
        Ads.CustomContentLoaders["content"].Load();
    }

    /// <summary>
    /// A null result means that the dialog went well; any text is told as it is.
    /// </summary>
    private async Task Ask() =>
        Tell(await Ads.Consent.ShowConsentSettingsDialog(showCloseButton: true) ?? "The player has answered.");

    /// <summary>
    /// Facts is renewed along with News, since whatever is told may also have changed the last
    /// impressions or the pause.
    /// </summary>
    private void Tell(string news)
    {
        _news.Add(news);
        NotifyPropertyChanged(nameof(News));
        NotifyPropertyChanged(nameof(Facts));
    }
}
