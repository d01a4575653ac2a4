using Lexaloo.Common.Observables;

namespace Lexaloo.Home;

/// <summary>The tab bar, with a tab for each panel of the home screen.</summary>
public sealed class PanelHudViewModel : ViewModelBase
{
    [Set, RequireField]
    public SceneObject? Tab { get; set; }

    protected override void HandleModelRootReady() => ShowTabs().DoNotAwait(Log<PanelHudViewModel>.Instance);

    private async Task ShowTabs()
    {
        await ModelRoot.NavigationManager.HomeTabsInitializationCompleted.WhenValueIsTrueAsync();
        if (!this.IsAlive())
            return;
        Initialize();
        foreach (var tab in ModelRoot.NavigationManager.HomeTabs)
        {
            var item = Tab!.Clone(Object);
            item.Name = tab.Id;
            item.Get<HUDTabViewModel>()!.Initialize(tab);
        }
    }
}
