/*
 * Keeps a home screen panel in step with the tab bar and with navigation. InitializeInternal takes
 * the tab, subscribes to both events and registers the view model under the tab's id. From then on
 * the events update the two flags and call the empty hooks that subclasses override. The badge
 * setters and each navigation end in NotifyBadgeDataChanged, which settles the animation and
 * dispatches a TabBadgeChangedEvent.
 */
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;

namespace Lexaloo.Ui;

/// <summary>The view model of a panel of the home screen, which also says what the badge of its tab shows.</summary>
public abstract class ScreenViewModel
    : ViewModelBase,
        IHomeScreenTabBadgeProvider,
        IEventSubscriber<ActivePanelChangedEvent>,
        IEventSubscriber<DidNavigateEvent>
{
    private bool _animatesBadge;

    public NotificationBadgeModel NotificationBadgeModel { get; } = new();

    /// <summary>Home shows it, whatever lies over home.</summary>
    public bool IsPanelActive { get; private set; }

    /// <summary>The player is here, and not at a board that he came to from here.</summary>
    protected bool IsCurrentlyOnScreen { get; private set; }

    /// <summary>
    /// Set in InitializeInternal. The badge setters read its Id, so they may be called only after
    /// that.
    /// </summary>
    protected ProtoHomeTab NavigationTab { get; private set; } = null!;

    public void OnEvent(ActivePanelChangedEvent eventData)
    {
        var isActive = eventData.ActivePanelName == NavigationTab.TabNameLocKey;
        // A change between two other panels ends here, so the hook and the notification follow
        // only a real change.
        if (isActive == IsPanelActive)
            return;
        // Set before the hook and the notification, so that both find the new value.
        IsPanelActive = isActive;
        OnActivePanelChanged(isActive);
        NotifyPropertyChanged(nameof(IsPanelActive));
    }

    /// <summary>
    /// An override has to call this one, or the flag, the hooks and the badge no longer follow
    /// navigation.
    /// </summary>
    public virtual void OnEvent(DidNavigateEvent eventData)
    {
        // Navigation can change IsOnHomeScreen, on which the badge's animation depends, whichever
        // screen it leads to.
        NotifyBadgeDataChanged();
        if (IsCurrentRouteForScreen(eventData.ToRoute.RouteName))
        {
            // The hook runs at each arrival on a matching route, even if the flag was already set;
            // its counterpart runs once per stay.
            IsCurrentlyOnScreen = true;
            OnScreenNavigatedTo();
        }
        else if (IsCurrentlyOnScreen)
        {
            IsCurrentlyOnScreen = false;
            OnScreenNavigatedFrom();
        }
    }

    public void SetBadgeTypeHide() => SetBadge(BadgeDisplayType.Hide);

    public void SetBadgeTypeText(string text) => SetBadge(BadgeDisplayType.Text, text);

    public void SetBadgeTypeText(int number) => SetBadge(BadgeDisplayType.Text, number: number);

    public void SetBadgeTypeAnimatedText(string text) => SetBadge(BadgeDisplayType.Text, text, animates: true);

    public void SetBadgeTypeAnimatedText(int number) => SetBadge(BadgeDisplayType.Text, number: number, animates: true);

    public void SetBadgeTypeBlankDot() => SetBadge(BadgeDisplayType.BlankDot);

    protected virtual void OnActivePanelChanged(bool isActive) { }

    protected virtual void OnScreenNavigatedTo() { }

    protected virtual void OnScreenNavigatedFrom() { }

    /// <summary>
    /// Unless a subclass recognises its routes here, IsCurrentlyOnScreen stays false and neither
    /// navigation hook is called.
    /// </summary>
    protected virtual bool IsCurrentRouteForScreen(NavigationRoute routeName) => false;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<ProtoHomeTab>(data, out var tab))
            return;
        // Comes before the subscriptions and the first badge event, which need the tab's text key
        // and Id.
        NavigationTab = tab;
        base.InitializeInternal(parent, data);
        Events.Add<ActivePanelChangedEvent>(this);
        Events.Add<DidNavigateEvent>(this);
        ModelRoot.NavigationManager.TabBadges[tab.Id] = this;
        NotifyBadgeDataChanged();
    }

    private void SetBadge(BadgeDisplayType type, string? text = null, int number = 0, bool animates = false)
    {
        // Each part is written anew, so nothing of the last badge remains: a text set after the
        // number 5 leaves NumericValue at 0.
        NotificationBadgeModel.BadgeDisplayType = type;
        NotificationBadgeModel.StringValue = text;
        NotificationBadgeModel.NumericValue = number;
        _animatesBadge = animates;
        NotifyBadgeDataChanged();
    }

    // The badge moves only where somebody sees it.
    private void NotifyBadgeDataChanged()
    {
        NotificationBadgeModel.ShouldAnimate = _animatesBadge && ModelRoot.NavigationManager.IsOnHomeScreen;
        GameEventBus.Instance.Dispatch(new TabBadgeChangedEvent(NavigationTab.Id));
    }
}
