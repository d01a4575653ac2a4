/*
 * Queues the configs that events bring and shows them one at a time in a single banner. OnEvent
 * starts the chain when nothing is shown; ShowNext takes the next config, switches Screen on and
 * times the end; Hide, called by that timer or by a tap, slides the banner out and then calls
 * ShowNext again. _shown stays set during the slide-out, so news that comes then waits in the
 * queue.
 */
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows news above all screens, one after the other.</summary>
public sealed class InlineNotificationsRootViewModel : ViewModelBase, IEventSubscriber<ShowInlineNotificationEvent>
{
    private readonly Queue<StandardInlineNotificationConfig> _notificationQueue = [];
    private EventHandle<ShowInlineNotificationEvent>? _wanted;
    private StandardInlineNotificationConfig? _shown;
    private Tween? _end;

    /// <summary>Is there only while there is news.</summary>
    [Set, RequireField]
    public SceneObject? Screen { get; set; }

    [Set, RequireField]
    public InlineNotificationDialogTweenController? Banner { get; set; }

    public string MessageLocPackage => _shown?.MessageLocPackage ?? "Main";

    public string MessageLocKey => _shown?.MessageLocKey ?? "";

    public IReadOnlyDictionary<string, object?> MessageReplacements =>
        _shown?.MessageReplacements ?? new Dictionary<string, object?>();

    public IAssetRef? Icon => _shown?.Icon;

    public void OnEvent(ShowInlineNotificationEvent eventData)
    {
        _notificationQueue.Enqueue(eventData.Config);
        if (_shown is null)
            ShowNext();
    }

    /// <summary>The player has read it.</summary>
    public void OnTap()
    {
        // Hide sets _end to null, so a second tap during the slide-out does nothing and ShowNext
        // is not scheduled twice.
        if (_end is { IsActive: true })
            Hide();
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        GameEventBus.Instance.Subscribe(this, ref _wanted);
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _wanted);
        _end?.Kill();
        base.OnDestroyed();
    }

    private void ShowNext()
    {
        // An empty queue sets _shown to null, which switches Screen off and lets the next event
        // start the chain again.
        _notificationQueue.TryDequeue(out _shown);
        Screen!.Active = _shown is not null;
        if (_shown is null)
            return;
        NotifyPropertyChanged(nameof(MessageLocPackage));
        NotifyPropertyChanged(nameof(MessageReplacements));
        NotifyPropertyChanged(nameof(MessageLocKey));
        NotifyPropertyChanged(nameof(Icon));
        Banner!.StartShowAnimation();
        _end = Tweens.Call(_shown.AutoDismissTimeSeconds, Hide).On(this);
    }

    private void Hide()
    {
        // After a tap the timer still runs; left alive, it would call Hide again, perhaps on the
        // next banner.
        _end?.Kill();
        _end = null;
        Banner!.StartHideAnimation();
        Tweens.Call(Banner.SlideOutDurationSeconds, ShowNext).On(this);
    }
}
