using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Shows where words can be played, for one of the player's radars.</summary>
public sealed class WordRadarButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<WordRadarVisibilityChangedEvent>
{
    private EventHandle<WordRadarVisibilityChangedEvent>? _visibilityChanged;

    public override bool IsEnabled => ModelRoot.WordRadarManager.IsUsable;

    public override bool IsShown => ModelRoot.WordRadarManager.IsWordRadarVisible;

    public override bool ShowActivatedArrow => ModelRoot.WordRadarManager.IsWordRadarActivated;

    protected override HelperUIManager UIManager => ModelRoot.WordRadarUIManager;

    protected override PowerupType PowerupType => PowerupType.WordRadar;

    public void OnEvent(WordRadarVisibilityChangedEvent eventData) => NotifyProperties();

    protected override void HandleTap()
    {
        if (ShowActivatedArrow)
            ModelRoot.WordRadarManager.ToggleWordRadarVisibility();
        else
            Use(ModelRoot.WordRadarManager.CheckAndActivateWordRadar)
                .DoNotAwait(Log<WordRadarButtonViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Unsubscribe(ref _visibilityChanged);
        GameEventBus.Instance.Subscribe(this, ref _visibilityChanged);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _visibilityChanged);
        base.OnDestroyed();
    }
}
