using Brisko.ObservableFramework;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Chooses the tabs of the home screen for whoever plays.</summary>
public sealed partial class NavigationManager
{
    private readonly Observable<bool> _homeTabsInitializationCompleted = new(false);
    private readonly List<Handle<SceneObject>> _panels = [];

    public IReadOnlyObservable<bool> HomeTabsInitializationCompleted => _homeTabsInitializationCompleted;

    public ProtoHomeTab[] HomeTabs { get; private set; } = [];

    public string? StartingTab => HomeTabConfig?.StartingTabId;

    private ProtoHomeTabConfig? HomeTabConfig { get; set; }

    protected override Task DoLogin()
    {
        _backButtonManager.BackButtonStack.DefaultHandler = this;
        HomeTabConfig = _protoDatabase
            .GetDataByType<ProtoHomeTabConfig>()
            .Values.OrderByDescending(static config => config.Priority)
            .FirstOrDefault();
        HomeTabs = [.. HomeTabConfig?.GetTabs(_protoDatabase).OfType<ProtoHomeTab>() ?? []];
        // So that the panels show at once.
        foreach (var tab in HomeTabs)
            _panels.Add(Content.Load<SceneObject>(tab.PrefabPath ?? ""));
        _homeTabsInitializationCompleted.Value = true;
        return Task.CompletedTask;
    }

    protected override void DoLogout()
    {
        foreach (var panel in _panels)
            panel.Release();
        _panels.Clear();
        if (_backButtonManager.BackButtonStack.DefaultHandler == this)
            _backButtonManager.BackButtonStack.DefaultHandler = null;
        _homeTabsInitializationCompleted.Value = false;
    }
}
