using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Brisko.ProtoDB.Expressions;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Chooses the tabs of the home screen for whoever plays.</summary>
public sealed partial class NavigationManager
{
    private readonly Observable<bool> _homeTabsInitializationCompleted = new(false);
    private readonly AsyncAssetCache _preloadCache = new();

    public IReadOnlyObservable<bool> HomeTabsInitializationCompleted => _homeTabsInitializationCompleted;

    public ProtoHomeTab[] HomeTabs { get; private set; } = [];

    /// <summary>By the ids of the tabs' rows.</summary>
    public Dictionary<string, IHomeScreenTabBadgeProvider> TabBadges { get; } = [];

    /// <summary>While there is a home screen.</summary>
    public Observable<IHomeLayoutController?> HomeLayoutController { get; } = new(null);

    /// <summary>Whether there are clubs for this player.</summary>
    public bool IsGuildsEnabled { get; private set; }

    public bool IsEventsTabEnabled { get; private set; }

    public string? StartingTab => HomeTabConfig?.StartingTabId;

    private ProtoHomeTabConfig? HomeTabConfig { get; set; }

    protected override async Task DoLogin()
    {
        Deed.EndAll();
        await _userManager.WhenCurrentUser;
        await _exvoManager.IsCachedDataAvailable.WhenValueIsTrueAsync();
        _backButtonManager.BackButtonStack.DefaultHandler = this;
        IsGuildsEnabled = _exvoManager.IsOn(ExvoOptimizations.Guilds);
        IsEventsTabEnabled = _exvoManager.IsOn(ExvoOptimizations.EventsSurfacingTests, "event_tab_enabled");
        HomeTabConfig = _protoDatabase
            .GetDataByType<ProtoHomeTabConfig>()
            .Values.OrderByDescending(static config => config.Priority)
            .FirstOrDefault(IsForPlayer);
        HomeTabs = [.. HomeTabConfig?.GetTabs(_protoDatabase).OfType<ProtoHomeTab>() ?? []];
        foreach (var tab in HomeTabs)
            PreloadHomePanel(tab);
        _homeTabsInitializationCompleted.Value = true;
    }

    protected override void DoLogout()
    {
        _preloadCache.ClearAssetCache(CachePolicy.EvictAll);
        if (_backButtonManager.BackButtonStack.DefaultHandler == this)
            _backButtonManager.BackButtonStack.DefaultHandler = null;
        _homeTabsInitializationCompleted.Value = false;
        _leading = null;
        _beforeBoard.Clear();
    }

    // So that it shows at once.
    private void PreloadHomePanel(ProtoHomeTab tab)
    {
        _preloadCache.PreloadAsset(new AssetRef<SceneObject>(tab.PrefabPath), CachePolicy.EvictManually);
        _preloadCache.PreloadAsset<Sprite>(tab.SelectedSpriteRef, CachePolicy.EvictManually);
        _preloadCache.PreloadAsset<Sprite>(tab.UnselectedSpriteRef, CachePolicy.EvictManually);
    }

    private bool IsForPlayer(ProtoHomeTabConfig config)
    {
        try
        {
            return config.ValidExpression.EvaluateOrDefault(true, _conditions);
        }
        catch (Exception e)
        {
            Log<NavigationManager>.Error(e, "Nobody can say whom {0} is for", config.Id);
            return false;
        }
    }
}
