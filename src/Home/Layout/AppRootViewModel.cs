namespace Lexaloo.Home;

/// <summary>Hides the home screen behind the board.</summary>
public sealed class AppRootViewModel
    : ViewModelBase,
        IEventSubscriber<GameboardOpenedEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    public bool IsRootEnabled { get; private set; } = true;

    public void OnEvent(GameboardOpenedEvent eventData)
    {
        // Whoever waited for this may have led the player away already.
        if (ModelRoot.NavigationManager.CurrentRoot.Value == NavigationRoot.Gameboard)
            SetRootEnabled(false);
    }

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingToRoot(NavigationRoot.App))
            SetRootEnabled(true);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<GameboardOpenedEvent>(this);
        Events.Add<WillNavigateEvent>(this);
    }

    private void SetRootEnabled(bool state)
    {
        IsRootEnabled = state;
        NotifyPropertyChanged(nameof(IsRootEnabled));
    }
}
