using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>Shows a word to play, for one of the player's clues.</summary>
public sealed class WordClueButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<WordClueVisibilityChangedEvent>
{
    private EventHandle<WordClueVisibilityChangedEvent>? _visibilityChanged;

    public override bool IsEnabled => ModelRoot.WordClueManager.IsUsable;

    public override bool IsShown => ModelRoot.WordClueManager.IsWordClueHintsVisible;

    public override bool ShowActivatedArrow => ModelRoot.WordClueManager.IsWordCluePowerUsedThisTurn;

    protected override HelperUIManager UIManager => ModelRoot.WordClueUIManager;

    protected override PowerupType PowerupType => PowerupType.WordClue;

    public void OnEvent(WordClueVisibilityChangedEvent eventData) => NotifyProperties();

    protected override void HandleTap()
    {
        if (ShowActivatedArrow)
            ModelRoot.WordClueManager.ToggleWordClueActiveOnGameboard();
        else
            Use(ModelRoot.WordClueManager.UseWordCluePowerupAndActivateAsync)
                .DoNotAwait(Log<WordClueButtonViewModel>.Instance);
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
