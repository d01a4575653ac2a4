/*
 * Takes in links that start the game, links that the platform raises later and parameters that
 * code puts together. HandleLink and HandleParameters wait until all managers are initialized,
 * then give Process the parameters and a query by which it finds a handler. Other code registers
 * the handlers, helpers and preprocessors beforehand or while the game starts.
 * _isLaunchActivityComplete tells whether a start or a return still waits for a link: a pause
 * lowers it, and a timer or a processed link raises it.
 */
using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// Leads the player where a link says, be it from outside or put together by a feature. Rows tell which manager carries
/// it out.
/// </summary>
public sealed partial class DeepLinkManager : PersistentInjectableBase, IPausedManager
{
    /// <summary>How long the start waits for a link, and a return to the game.</summary>
    private static readonly TimeSpan ColdLaunchDeeplinkTimeout = TimeSpan.FromSeconds(8);
    private static readonly TimeSpan WarmLaunchDeeplinkTimeout = TimeSpan.FromSeconds(1);

    private readonly IProtoDatabase _protoDatabase;
    /// <summary>
    /// When null, there is no launch link and no page can be opened outside.
    /// </summary>
    private readonly ILinkPlatform? _platform;
    private readonly IReadOnlyObservable<bool> _allManagersInitialized;
    /// <summary>
    /// Asked anew for each link, and may give null.
    /// </summary>
    private readonly Func<IQStoreUIManager?> _webStore;
    private readonly List<IDeepLinkURLPreprocessor> _preprocessors = [];
    /// <summary>
    /// In order of registration, which is the order in which they are asked.
    /// </summary>
    private readonly List<IDeepLinkHelper> _helpers = [];
    private readonly Dictionary<DeepLinkHandler, IDeepLinkHandler> _handlers = [];
    /// <summary>
    /// Counts registrations, not handlers, so it also rises when one replaces another. FindHandler
    /// waits on it.
    /// </summary>
    private readonly Observable<int> _registrations = new(0);
    private readonly Observable<bool> _isLaunchActivityComplete = new(false);
    /// <summary>
    /// The number of the current wait. A timer that finds another number than its own is out of
    /// date.
    /// </summary>
    private int _launchWindow;

    /// <param name="allManagersInitialized">No link is carried out before.</param>
    public DeepLinkManager(
        IProtoDatabase protoDatabase,
        ILinkPlatform? platform,
        IReadOnlyObservable<bool> allManagersInitialized,
        Func<IQStoreUIManager?> webStore
    )
    {
        _protoDatabase = protoDatabase;
        _platform = platform;
        _allManagersInitialized = allManagersInitialized;
        _webStore = webStore;
        _platform?.LinkOpened += FollowLink;
        Domains = new DeepLinkDomains(protoDatabase);
        // Comes after the fields are set, since InitializeInternal works with them.
        Init();
    }

    public DeepLinkDomains Domains { get; }

    /// <summary>Whoever follows a link does something, as by a tap, until the scope is disposed.</summary>
    public Func<IDisposable>? BeginDeed { private get; set; }

    /// <summary>Whether the game was started with a link.</summary>
    public bool HasLaunchLink => _platform?.LaunchLink is { Length: > 0 };

    /// <summary>Whether that leads to a game with somebody, as far as is known.</summary>
    public bool IsInvited =>
        !_isInvitationOver
        && _platform?.LaunchLink is { Length: > 0 } link
        && ParseNormalLinkParameters(Uri.UnescapeDataString(link)).LxAction
            is DeepLinkAction.Create
                or DeepLinkAction.Game;

    /// <summary>The link that the game was started with, if any, has been dealt with.</summary>
    public Task WhenLaunchDeeplinkHandled => _isLaunchActivityComplete.WhenValueIsTrueAsync();

    public static bool IsPurchaseFromParameters(DeepLinkParameters parameters) =>
        parameters.LxScreenEnum == DeepLinkScreen.PurchaseDialog
        || parameters.LxSection is DeepLinkSection.DirectPurchase or DeepLinkSection.PurchaseDialog;

    public void RegisterDeepLinkURLPreprocessor(IDeepLinkURLPreprocessor preprocessor) =>
        _preprocessors.Add(preprocessor);

    public void RegisterDeepLinkHelper(IDeepLinkHelper helper) => _helpers.Add(helper);

    public void RegisterDeepLinkHandler(DeepLinkHandler id, IDeepLinkHandler handler)
    {
        // Stored before the count rises, because the rise wakes FindHandler, which looks it up. A
        // second handler for an id replaces the first.
        _handlers[id] = handler;
        _registrations.Value++;
    }

    public async Task HandleLink(string link)
    {
        await _allManagersInitialized.WhenValueIsTrueAsync();
        using var deed = BeginDeed?.Invoke();
        CrashReporter.LeaveBreadcrumb("Handle Deeplink", new Dictionary<string, object?> { ["link"] = link });
        // These first parameters hold only the raw link, so that a failure while reading can still
        // be logged with it.
        await Process(new DeepLinkParameters { Link = link }, async () =>
        {
            var followed = await Preprocess(Uri.UnescapeDataString(link));
            var parameters = ParseNormalLinkParameters(followed);
            // The query of a web page on another host must not choose a handler. Left empty, it
            // matches no row that names an action or a parameter.
            return (parameters, IsForeign(followed) ? [] : QueryOf(followed));
        });
    }

    /// <summary>For a link that code has put together.</summary>
    public async Task HandleParameters(DeepLinkParameters parameters)
    {
        await _allManagersInitialized.WhenValueIsTrueAsync();
        // Only these five can choose a row for a link from code; a row that asks for another
        // parameter doesn't match. What is null counts as not given.
        var query = new Dictionary<string, string?>
        {
            ["lx_screen"] = parameters.LxScreen,
            ["lx_action"] = parameters.LxAction?.GetEnumStringValue(),
            ["lx_section"] = parameters.LxSection?.GetEnumStringValue(),
            ["lx_game"] = parameters.LxGame?.GetEnumStringValue(),
            ["lx_game_id"] = parameters.LxGameID?.ToString(),
        };
        await Process(parameters, () => Task.FromResult((parameters, query)));
    }

    /// <summary>Whether the game can follow it, instead of a browser.</summary>
    public async Task<bool> CanHandleLink(string link)
    {
        var followed = await Preprocess(link);
        // The store is asked about the link as it came, the rest is judged by what the
        // preprocessors made of it.
        return _webStore()?.IsQstoreLink(link) == true
            || !IsForeign(followed) && ParseNormalLinkParameters(followed).LxAction != DeepLinkAction.Undefined;
    }

    /// <summary>What can't be read is logged and left out.</summary>
    public DeepLinkParameters ParseNormalLinkParameters(string link)
    {
        var parameters = new DeepLinkParameters();
        // The query is turned into JSON so that the serializer can match names and convert values,
        // as "create" into DeepLinkAction.Create.
        LexaJsonSerializer.TryFill(
            parameters,
            JsonConvert.SerializeObject(QueryOf(link)),
            LexaJsonSerializer.ServerResponseSettings
        );
        // Set after the filling, so that no parameter of the query can take its place.
        parameters.Link = link;
        return DeepLinkAPI.SetDefaultParameters(parameters);
    }

    /// <summary>
    /// The package is returned even when the link is no purchase, so check the flag first.
    /// </summary>
    public (bool IsPurchase, string? PackageId) GetPurchaseFromURLString(string url)
    {
        var parameters = ParseNormalLinkParameters(url);
        return (IsPurchaseFromParameters(parameters), parameters.LxPackageID);
    }

    public void HandleApplicationPause(bool isPaused)
    {
        // Puts any timer that still runs out of date, so that it can't end the new wait.
        _launchWindow++;
        _isLaunchActivityComplete.Value = false;
        // No timer runs during the pause. On the return a link has one second to arrive; without
        // one the timer ends the wait.
        if (!isPaused)
            EndLaunchAfter(WarmLaunchDeeplinkTimeout).DoNotAwait(Log<DeepLinkManager>.Instance);
    }

    protected override void InitializeInternal()
    {
        if (_platform?.LaunchLink is not { Length: > 0 } link)
        {
            // With no link there is nothing to wait for.
            _isLaunchActivityComplete.Value = true;
            return;
        }
        // Runs beside the link: whichever is done first ends the wait, so a slow link can't hold
        // up the start for longer.
        EndLaunchAfter(ColdLaunchDeeplinkTimeout).DoNotAwait(Log<DeepLinkManager>.Instance);
        HandleLink(link).DoNotAwait(Log<DeepLinkManager>.Instance);
    }

    /// <summary>
    /// From here on IsInvited is false, since the launch link was meant for the player who has
    /// left.
    /// </summary>
    protected override void DoLogout() => _isInvitationOver = true;

    protected override void Dispose(bool disposing)
    {
        // Undoes the subscription of the constructor, so that no link reaches a disposed manager.
        _platform?.LinkOpened -= FollowLink;
        base.Dispose(disposing);
    }

    private void FollowLink(string link) => HandleLink(link).DoNotAwait(Log<DeepLinkManager>.Instance);

    // A link made by the game itself has no host, and often nothing but a query.
    private static Dictionary<string, string?> QueryOf(string link)
    {
        // "game?lx_action=open#top" gives "lx_action=open". A second question mark stays in the
        // value, and a link without any gives an empty query.
        var query = link.Split('#')[0].Split('?', 2).ElementAtOrDefault(1) ?? "";
        return UriUtils
            .SplitQuery(query)
            .DistinctBy(static pair => pair.Key)
            .ToDictionary(static pair => pair.Key, static string? (pair) => pair.Value);
    }

    /// <summary>
    /// Null for anything but an absolute http or https address, so links with a scheme of their own
    /// and bare queries are no pages.
    /// </summary>
    private static Uri? PageOf(string? link) =>
        Uri.TryCreate(link, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page : null;

    /// <summary>
    /// A link that is no web page is never foreign.
    /// </summary>
    private bool IsForeign(string link) =>
        PageOf(link) is { } page
        && !DeepLinkDomains.IsOf(page, Domains.DynamicLink)
        && !DeepLinkDomains.IsOf(page, Domains.Mail);

    private async Task<string> Preprocess(string link)
    {
        // Each one gets what the one before it returned, so the order of registration matters.
        foreach (var preprocessor in _preprocessors)
            link = await preprocessor.PreprocessDeepLinkURL(link);
        return link;
    }

    private async Task EndLaunchAfter(TimeSpan time)
    {
        // A start takes 1, a pause makes it 2, the return 3 and its timer 4. When the timer of the
        // start ends, 1 is no longer 4 and it does nothing.
        var window = ++_launchWindow;
        await TaskUtil.Delay(time);
        if (window == _launchWindow)
            _isLaunchActivityComplete.Value = true;
    }
}
