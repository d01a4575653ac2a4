/*
 * Takes the player from a carousel card, a deep link or a button on a page to its goal: a news
 * page, another deep link, an outside address or the sharing of a text. Cards come in at
 * OpenCommsCenterLink, buttons at HandleButtonModuleClick and links through the handler's methods.
 * Links and cards with a page of their own meet in ShowCommsScreenByFeatureId. Pages are sought in
 * CommsCenterManager.AllEntries, so an entry that is over, on cooldown or not meant for this
 * player can't be opened.
 */
using Lexaloo.Common.Observables;

namespace Lexaloo.People;

/// <summary>Opens what a card, a link or a button of the news leads to.</summary>
public sealed class CommsCenterUIManager : InjectableBase, IDeepLinkHandler
{
    private readonly CommsCenterManager _news;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly DeepLinkManager _links;
    private readonly SharingManager _sharing;

    public CommsCenterUIManager(
        CommsCenterManager news,
        DialogManager dialogs,
        NavigationManager navigation,
        DeepLinkManager links,
        SharingManager sharing
    )
    {
        (_news, _dialogs, _navigation, _links, _sharing) = (news, dialogs, navigation, links, sharing);
        links.RegisterDeepLinkHandler(DeepLinkHandler.CommsCenterUIManager, this);
        Init(news, dialogs, navigation, links, sharing);
    }

    /// <summary>Of the page that was opened last.</summary>
    public string? DisplayedFeatureId { get; private set; }

    /// <summary>A link may come before the news that it leads to.</summary>
    public Task WhenKnown(DeepLinkParameters parameters) =>
        Find(parameters.LxCommsID) is null ? _news.FetchNews() : Task.CompletedTask;

    /// <summary>
    /// Names the same dialog that ExecuteDeepLink shows if the page is gone by then.
    /// </summary>
    public LinkGoal GoalOf(DeepLinkParameters parameters) =>
        Find(parameters.LxCommsID) is null ? LinkGoal.NowhereBecause("CommsScreenExpiredDialog") : LinkGoal.Elsewhere;

    public async Task ExecuteDeepLink(DeepLinkParameters parameters)
    {
        // The page opens over the games, also from another one.
        await ReturnToGames();
        // The entry is sought again, as it may have ended while the navigation was awaited.
        if (!ShowCommsScreenByFeatureId(parameters.LxCommsID!))
            _dialogs.SpawnStandardDialog("CommsScreenExpiredDialog");
    }

    /// <returns>Whether there is such a page for the player now.</returns>
    public bool ShowCommsScreenByFeatureId(string featureId)
    {
        // Set before the navigation, because CommsScreenOpened and the counters of the page's
        // parts read it.
        DisplayedFeatureId = featureId;
        if (Find(featureId) is not { } entry)
            return false;
        // A single null among the parts refuses the whole page, as does an empty or missing list.
        if (entry.CommsScreenConfig is not { Modules: { Length: > 0 } modules } page || modules.Contains(null))
        {
            Log<CommsCenterUIManager>.Error("The page {0} has no parts, or unknown ones", featureId);
            return false;
        }
        _navigation.NavigateTo(NavigationRoute.CommsCenter, new CommsCenterScreenNavigationRouteParameters(page));
        CommsCenterTaxonomy.CommsScreenOpened();
        // Comes after the page is under way: once recorded, the entry is on cooldown and Find no
        // longer gives it. Without a cooldown no record is needed.
        if (entry.CooldownMinutes > 0)
            _news.RecordSurfacing(featureId);
        return true;
    }

    /// <summary>The card of an entry was pressed.</summary>
    public void OpenCommsCenterLink(CommsCenterEntryDataModel entry)
    {
        var link = entry.CtaLink ?? "";
        // Only an entry with its own page can do without a link.
        if (link.Length == 0 && entry.CtaType.Value != CommsCenterCtaType.ScreenConfig)
        {
            Log<CommsCenterUIManager>.Error("Missing CTA URL in CommsCenterEntryDataModel");
            return;
        }
        switch (entry.CtaType.Value)
        {
            case CommsCenterCtaType.ScreenConfig:
                ShowCommsScreenByFeatureId(entry.FeatureId);
                break;
            case CommsCenterCtaType.DeepLink:
                CountPurchase("comms_cell", entry.FeatureId, link);
                _links.HandleLink(link).DoNotAwait(Log<CommsCenterUIManager>.Instance);
                break;
            case CommsCenterCtaType.Browser or CommsCenterCtaType.WebView:
                Host.OpenAddress(link);
                break;
            default:
                Log<CommsCenterUIManager>.Error("Unknown CTA Type while opening CommsCenter URL {0}", entry.CtaType);
                break;
        }
    }

    /// <summary>A button on a page was pressed. Without an address it leads back to the games.</summary>
    public async Task HandleButtonModuleClick(CommsButtonModuleDataModel button)
    {
        // Null and the empty text both count as no address.
        if (button.OnPressTargetUri is not { Length: > 0 } link)
        {
            _navigation.NavigateTo(NavigationRoute.Games);
            return;
        }
        // The share text is looked at before the kind of link, so with one even a deep link is
        // shared and not followed.
        if (NewsTexts.Of(button, "shareMessageText", button.ShareMessageText) is { Length: > 0 } message)
        {
            _sharing.OpenNativeShareText(link, message);
            CommsCenterTaxonomy.CommsButtonModulePressed("shareAction", button.ModuleId);
            return;
        }
        // What the game can't handle itself is opened outside, and the player stays on the page.
        if (!await _links.CanHandleLink(link))
        {
            Host.OpenAddress(link);
            CommsCenterTaxonomy.CommsButtonModulePressed("linkAction", button.ModuleId);
            return;
        }
        // Both counts come before HandleLink, which may open another page and so change
        // DisplayedFeatureId.
        CountPurchase("comms_screen", DisplayedFeatureId, link);
        CommsCenterTaxonomy.CommsButtonModulePressed("deeplinkAction", button.ModuleId);
        // The page is left first, and the way to the games has ended before the link starts its
        // own navigation.
        await ReturnToGames();
        await _links.HandleLink(link);
    }

    protected override void InitializeDefaults() => DisplayedFeatureId = null;

    /// <summary>
    /// Searches the filtered list anew at each call, so the same id can be found now and be gone
    /// later.
    /// </summary>
    private CommsCenterEntryDataModel? Find(string? page) =>
        _news.AllEntries.FirstOrDefault(entry => entry.FeatureId == page);

    /// <summary>On the way from one place to another nobody can be sent to a third.</summary>
    private async Task ReturnToGames()
    {
        // The first wait lets a change already running end, the second the one started here. After
        // that the caller can navigate at once.
        await _navigation.IsNavigating.WhenValueIsFalseAsync();
        _navigation.NavigateTo(NavigationRoute.Games);
        await _navigation.IsNavigating.WhenValueIsFalseAsync();
    }

    private void CountPurchase(string counter, string? page, string link)
    {
        // Matches only when the first value is true; a link that buys nothing isn't counted.
        if (_links.GetPurchaseFromURLString(link) is (true, var package))
            CommsCenterTaxonomy.CommsButtonParseAndTrackPurchaseDeeplink(counter, page, package);
    }
}
