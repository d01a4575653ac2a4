using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Home;

/// <summary>The first panel of the home screen: all games of the player.</summary>
public sealed class GamesScreenViewModel : ScreenViewModel, IEventSubscriber<GamesListSectionsUpdatedEvent>
{
    private static readonly GamesListFeatureSectionModel NoGames = new(GamesListSectionType.None, [new object()]);

    private EventHandle<GamesListSectionsUpdatedEvent>? _sectionsUpdated;

    /// <summary>Instead of games the player sees what will be here.</summary>
    public static IReadOnlyList<GamesListSectionModel> Sections =>
        IsEmpty ? [.. ModelRoot.GamesListManager.Sections, NoGames] : ModelRoot.GamesListManager.Sections;

    public static bool IsEmpty =>
        !ModelRoot.GamesListManager.Sections.OfType<GamesListGamesSectionModel>().Any()
        // Without a connection the list hides games that the player has.
        && !ModelRoot.GamesManager.ActiveGames.Any();

    public static UserModel? UserModel => ModelRoot.UserManager.CurrentUser;

    /// <summary>The section to which the list scrolls.</summary>
    public int ScrollToIndex { get; private set; } = -1;

    public bool IsRefreshing { get; private set; }

    public void SwitchToCreateGameScreen() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.CreateGame);

    public void SwitchToProfile() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.MyProfile);

    public async void RequestGamesFetch()
    {
        if (IsRefreshing)
            return;
        IsRefreshing = true;
        NotifyPropertyChanged(nameof(IsRefreshing));
        try
        {
            await ModelRoot.GamesListManager.PullToRefreshGames();
        }
        finally
        {
            IsRefreshing = false;
            NotifyPropertyChanged(nameof(IsRefreshing));
        }
    }

    public void OnEvent(GamesListSectionsUpdatedEvent eventData) => NotifyPropertyChanged(nameof(Sections));

    protected override bool IsCurrentRouteForScreen(NavigationRoute routeName) => routeName == NavigationRoute.Games;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        if (_sectionsUpdated is not null)
            return;
        GameEventBus.Instance.Subscribe(this, ref _sectionsUpdated);
        ModelRoot.GamesListManager.ScrollTarget.Changed += HandleScrollTarget;
        ModelRoot.GamesListManager.RefreshGames(GamePollSubType.ColdLaunch);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _sectionsUpdated);
        if (ModelRoot.Instance is { } root)
            root.GamesListManager.ScrollTarget.Changed -= HandleScrollTarget;
        base.OnDestroyed();
    }

    private void HandleScrollTarget(object? sender, EventArgs? e)
    {
        var list = ModelRoot.GamesListManager;
        if (list.ScrollTarget.Value == GamesListSectionType.None)
            return;
        if (list.GetIndexOfSectionType(list.ScrollTarget.Value) is >= 0 and var index)
        {
            ScrollToIndex = index;
            NotifyPropertyChanged(nameof(ScrollToIndex));
        }
        list.ClearScrollTarget();
    }
}
