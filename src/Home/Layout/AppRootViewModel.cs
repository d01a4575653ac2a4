using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Ui;

namespace Lexaloo.Home;

/// <summary>Hides the home screen behind the board.</summary>
public sealed class AppRootViewModel
    : ViewModelBase,
        IEventSubscriber<GameboardOpenedEvent>,
        IEventSubscriber<WillNavigateEvent>
{
    private readonly EventSubscriptions _events = new();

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
        _events.Add<GameboardOpenedEvent>(this);
        _events.Add<WillNavigateEvent>(this);
    }

    protected override void OnDestroyed()
    {
        _events.End();
        base.OnDestroyed();
    }

    private void SetRootEnabled(bool state)
    {
        IsRootEnabled = state;
        NotifyPropertyChanged(nameof(IsRootEnabled));
    }
}
