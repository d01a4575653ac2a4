using Brisko.EventBus;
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
    private EventHandle<GameboardOpenedEvent>? _gameboardOpened;
    private EventHandle<WillNavigateEvent>? _willNavigate;

    public bool IsRootEnabled { get; private set; } = true;

    public void OnEvent(GameboardOpenedEvent eventData) => SetRootEnabled(false);

    public void OnEvent(WillNavigateEvent eventData)
    {
        if (eventData.IsChangingToRoot(NavigationRoot.App))
            SetRootEnabled(true);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _gameboardOpened);
        GameEventBus.Instance.Subscribe(this, ref _willNavigate);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _gameboardOpened);
        GameEventBus.Instance.Unsubscribe(ref _willNavigate);
        base.OnDestroyed();
    }

    private void SetRootEnabled(bool state)
    {
        IsRootEnabled = state;
        NotifyPropertyChanged(nameof(IsRootEnabled));
    }
}
