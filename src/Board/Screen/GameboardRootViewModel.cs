using Lexaloo.Common.Observables;

namespace Lexaloo.Board;

/// <summary>
/// Holds the screen of the game that is played. It comes with the game, and slides over the one before it.
/// </summary>
public sealed class GameboardRootViewModel
    : ViewModelBase,
        IEventSubscriber<WillNavigateEvent>,
        IEventSubscriber<GameboardOpenedEvent>,
        IEventSubscriber<GameboardClosedEvent>,
        IEventSubscriber<DialogShownEvent>
{
    /// <summary>In front of all other screens, while the board comes or goes.</summary>
    private const float OnTopCameraDepth = 60;

    /// <summary>Nobody waits longer for one that doesn't come.</summary>
    private const float LongestWayOfPage = 1;

    private readonly List<Handle<SceneObject>> _preloaded = [];
    private GameboardViewModel? _currentGameboard;
    private SceneObject? _previousGameboard;
    private float _initialCameraDepth;
    private bool _hideGameboardOnNextDialogSpawn;

    [Set, RequireField]
    public Camera? GameboardCamera { get; set; }

    [Set, RequireField]
    public OccludedCameraController? OccludedCameraController { get; set; }

    /// <summary>Takes the screens.</summary>
    [Set, RequireField]
    public SceneObject? Screens { get; set; }

    public bool IsRootEnabled { get; private set; }

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingToRoot(NavigationRoot.Gameboard))
        {
            KeepPane(eventData.ToNavRoute.Parameters);
            SetRootEnabled(true);
        }
        if (!eventData.IsChangingFromRoot(NavigationRoot.Gameboard))
            return;
        TakeNoMoreTouches();
        if (eventData.ToNavRoute.Parameters is BasicNavigationRouteParameters { IsPassing: true })
            HideOncePassed().DoNotAwait(Log<GameboardRootViewModel>.Instance);
        else if (!eventData.ToNavRoute.IsDialogNavigationRoute)
            HideBehindDialogs();
        else if (ModelRoot.NavigationManager.IsGoingBack)
            _hideGameboardOnNextDialogSpawn = true;
        else
        {
            KeepPane(null);
            StartRoutine(HideOnceCovered());
        }
    }

    public void OnEvent(GameboardOpenedEvent eventData)
    {
        // The board may be on its way out already.
        if (_currentGameboard is null)
            return;
        DestroyPreviousGameboardInstance();
        SetForceGameboardOnTop(false);
    }

    public void OnEvent(GameboardClosedEvent eventData)
    {
        DestroyPreviousGameboardInstance();
        // The next game may be there already.
        if (_currentGameboard is not null)
            return;
        SetRootEnabled(false);
        SetForceGameboardOnTop(false);
    }

    public void OnEvent(DialogShownEvent eventData)
    {
        if (!_hideGameboardOnNextDialogSpawn)
            return;
        _hideGameboardOnNextDialogSpawn = false;
        // It has come below the board.
        HideGameboard(OnTopCameraDepth);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<WillNavigateEvent>(this);
        Events.Add<GameboardOpenedEvent>(this);
        Events.Add<GameboardClosedEvent>(this);
        Events.Add<DialogShownEvent>(this);
        _initialCameraDepth = GameboardCamera!.Depth;
        Events.Add(EndWay, ModelRoot.NavigationManager.IsNavigating);
        ModelRoot.GameboardManager.ActiveGameId.Changed += ShowGame;
        ShowGame(null, null);
        PreloadTemplates().DoNotAwait(Log<GameboardRootViewModel>.Instance);
    }

    protected override void OnDestroyed()
    {
        ModelRoot?.GameboardManager.ActiveGameId.Changed -= ShowGame;
        _preloaded.ForEach(static template => template.Release());
        base.OnDestroyed();
    }

    /// <summary>Behind a home screen that is ready, one after the other, so that the first game opens at once.</summary>
    private async Task PreloadTemplates()
    {
        var navigation = ModelRoot.NavigationManager;
        await navigation.HomeLayoutController.WhenValueIsAsync(static home => home is not null);
        await navigation.HomeLayoutController.Value!.IsInitialized.WhenValueIsTrueAsync();
        foreach (var template in ModelRoot.GameboardManager.TemplatesToPreload)
        {
            if (!this.IsAlive())
                return;
            var loading = Content.Load<SceneObject>(template);
            _preloaded.Add(loading);
            await loading.Task;
        }
    }

    private void ShowGame(object? sender, EventArgs? e)
    {
        if (ModelRoot.GameboardManager.GameboardState is not { } state)
            return;
        SetRootEnabled(true);
        SetForceGameboardOnTop(!state.GameboardNavigationRouteParameters.EnteringFromSogScreen);
        DestroyPreviousGameboardInstance();
        TakeNoMoreTouches();
        (_previousGameboard, _currentGameboard) = (_currentGameboard?.Object, null);
        var template = ModelRoot.GameboardManager.GetGameboardTemplateProtoData(state.GameType)?.PrefabPath;
        if (template is null || Content.Load<SceneObject>(template).WaitInPlace()?.Clone(Screens) is not { } screen)
            Log<GameboardRootViewModel>.Error("The instantiation of the new gameboard instance has failed.");
        else
        {
            _currentGameboard = screen.Get<GameboardViewModel>();
            KeepPane(state.GameboardNavigationRouteParameters);
            _currentGameboard!.TweenController!.PassedMiddle += LetPaneChange;
        }
    }

    /// <summary>What stands beside the screen changes while the board, or the card of the opponent, lies over it.</summary>
    private static void KeepPane(NavigationRouteParametersBase? way) =>
        ModelRoot.DialogManager.IsPaneKept.Value =
            way is not GameboardNavigationRouteParameters { EnteringFromSogScreen: true };

    private static void EndWay()
    {
        if (!ModelRoot.NavigationManager.IsNavigating.Value)
            LetPaneChange();
    }

    private static void LetPaneChange() => ModelRoot.DialogManager.IsPaneKept.Value = false;

    /// <summary>Where a link leads comes over the board, be it a page or the next board.</summary>
    private async Task HideOncePassed()
    {
        var left = _currentGameboard;
        await ModelRoot.DialogManager.WhenNextIsSeen();
        if (this.IsAlive() && _currentGameboard == left)
            HideBehindDialogs();
    }

    /// <summary>The page that comes slides over the board, and nothing else shows between both.</summary>
    private IEnumerator<object?> HideOnceCovered()
    {
        var (dialogs, left) = (ModelRoot.DialogManager.DialogStack, _currentGameboard);
        var end = Clock.Now + LongestWayOfPage;
        yield return Wait.Until(() => dialogs.IsDialogStackOpaque.Value || Clock.Now > end);
        if (_currentGameboard == left)
            HideBehindDialogs();
    }

    private void HideBehindDialogs() =>
        HideGameboard(
            DialogStack.AboveScreensCameraDepth,
            isSeen: !ModelRoot.DialogManager.DialogStack.IsDialogStackOpaque.Value
        );

    /// <param name="depth">Of its camera on the way out.</param>
    /// <param name="isSeen">What lies behind a page is gone at once.</param>
    private void HideGameboard(float depth, bool isSeen = true)
    {
        if (_currentGameboard is not { } current)
            return;
        if (isSeen)
        {
            SetForceGameboardOnTop(true);
            GameboardCamera!.Depth = depth;
        }
        KeepPane(null);
        DestroyPreviousGameboardInstance();
        (_previousGameboard, _currentGameboard) = (current.Object, null);
        current.TweenController!.StartHideAnimation(isSeen);
    }

    /// <summary>While a board goes, its game isn't played any more, and nothing opens over it.</summary>
    private void TakeNoMoreTouches() => _currentGameboard?.Object.Get<Group>()?.SwallowsTouches = true;

    private void DestroyPreviousGameboardInstance()
    {
        _previousGameboard.OrNull()?.Destroy();
        _previousGameboard = null;
    }

    private void SetForceGameboardOnTop(bool isOnTop)
    {
        OccludedCameraController!.CameraEnableOverride = isOnTop;
        GameboardCamera!.Depth = isOnTop ? OnTopCameraDepth : _initialCameraDepth;
    }

    private void SetRootEnabled(bool isEnabled)
    {
        IsRootEnabled = isEnabled;
        NotifyPropertyChanged(nameof(IsRootEnabled));
    }
}
