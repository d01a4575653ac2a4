using System.Globalization;

namespace Lexaloo.People;

/// <summary>Shows one banner after the other, each for its time. Others derive from it for records of their own.</summary>
public class StandardInlineNotificationViewModel : ViewModelBase, IBeginDrag, IDrag, IPointerEnter, IPointerExit
{
    private const float HideAnimationDelay = 0.3f;

    /// <summary>On a screen of 160 dots per inch. A hand that presses its button slips by less.</summary>
    private const float LeastWipe = 24;

    /// <summary>More time for who points at it, until the pointer has rested for so many seconds.</summary>
    private const float SecondsToPress = 3;
    private const double LongestRest = 20;

    private const string ButtonWithoutText = "inline_notification_eog_cta";

    private static readonly Color GradientMessageColor = new(170, 210, 255);
    private static readonly Dictionary<string, object?> NoReplacements = [];

    private StandardInlineNotificationConfig? _config;
    private StandardInlineNotificationConfig? _dragged;
    private SceneObject? _pressed;
    private double? _pointedSince;
    private Tween? _end;
    private bool _isLeaving;
    private double _since;

    public ImageType ImageType =>
        _config switch
        {
            null => ImageType.None,
            { Counter: not 0 } => ImageType.Counter,
            { User: not null } => ImageType.ProfilePic,
            { Icon: not null, IconBackLayer: not null } => ImageType.IconWith2Layers,
            { Icon: not null } => ImageType.Icon,
            { ProgressPercentage: not null } => ImageType.CircularProgressBar,
            _ => ImageType.None,
        };

    public bool HasImageType => ImageType != ImageType.None;

    public virtual bool HasTitle => _config?.TitleLocKey is not null || TitleReplacements.Count > 0;

    /// <summary>Whatever leads somewhere has one.</summary>
    public bool HasButton => !ShouldShowTileWord && (HasButtonText || _config?.ClickHandler is not null);

    public string? TitleLocPackage => _config?.TitleLocPackage;

    public string? TitleLocKey => _config?.TitleLocKey;

    public string? MessageLocPackage => _config?.MessageLocPackage;

    public string? MessageLocKey => _config?.MessageLocKey;

    public string? CtaTextLocKey => HasButtonText ? _config?.CtaTextLocKey : ButtonWithoutText;

    public IReadOnlyDictionary<string, object?> TitleReplacements =>
        Translated(static texts => (texts.TitleLocKey, texts.TitleText))
        ?? _config?.TitleReplacements
        ?? NoReplacements;

    public IReadOnlyDictionary<string, object?> MessageReplacements =>
        Translated(static texts => (texts.MessageLocKey, texts.MessageText))
        ?? _config?.MessageReplacements
        ?? NoReplacements;

    public IReadOnlyDictionary<string, object?> CtaTextReplacements =>
        Translated(static texts => (texts.CtaTextLocKey, texts.CtaText))
        ?? _config?.CtaTextReplacements
        ?? NoReplacements;

    /// <summary>None for that of the template.</summary>
    public Color? MessageTextColor =>
        _config?.MessageTextColor ?? (UseGradientBackground ? GradientMessageColor : null);

    public string CounterText => string.Create(CultureInfo.InvariantCulture, $"x{_config?.Counter}");

    public UserModel? UserModel => _config?.User;

    public IAssetRef? Icon => _config?.Icon;

    /// <summary>The game's icons are drawn in one colour, which the banner gives them.</summary>
    public bool IsPlainIcon => Icon?.Path?.StartsWith("icons/", StringComparison.Ordinal) == true;

    public IAssetRef? IconBackLayer => _config?.IconBackLayer;

    public string TileWord => _config?.TileWord ?? "";

    public bool ShouldShowTileWord => TileWord.Length > 0;

    public float ProgressPercentage => _config?.ProgressPercentage ?? 0;

    public Color? CircularProgressBarColor => _config?.CircularProgressBarColor;

    public Color? CircularProgressBarTextColor => _config?.CircularProgressBarTextColor;

    public string CircularProgressBarText => _config?.CircularProgressBarText ?? "";

    public bool UseGradientBackground => _config?.UseGradientBackground == true;

    /// <summary>The player has had it go, or do its work.</summary>
    internal bool IsAnswered { get; private set; }

    /// <summary>Its time was over, and the player's finger may be on its way to the button.</summary>
    internal bool MayBeMissed { get; private set; }

    /// <summary>None once it leaves.</summary>
    internal StandardInlineNotificationConfig? Told => _isLeaving ? null : _config;

    /// <summary>Whoever has had half of its time needs it no more.</summary>
    internal bool IsRead => _config is { AutoDismissTimeSeconds: > 0 and var time } && Clock.Now - _since >= time / 2;

    private bool HasButtonText => _config?.CtaTextLocKey is not null || CtaTextReplacements.Count > 0;

    private InlineNotificationDialogTweenController TweenController =>
        Object.Get<InlineNotificationDialogTweenController>()!;

    /// <summary>Whether the record is of the kind that it shows.</summary>
    public virtual bool CanShow(StandardInlineNotificationConfig config) => true;

    public virtual void ShowNotification(StandardInlineNotificationConfig config)
    {
        (_config, _isLeaving, IsAnswered, MayBeMissed, _since) = (config, false, false, false, Clock.Now);
        NotifyEverything();
        ScheduleToDismiss(config.AutoDismissTimeSeconds);
        TweenController.StartShowAnimation();
        config.InlineNotificationShownCallBack?.Invoke();
        if (config.Until is { } end)
            LeaveAfter(end, config).DoNotAwait(Log<StandardInlineNotificationViewModel>.Instance);
    }

    /// <summary>Nobody was there to read it until now.</summary>
    internal void BeginAnew()
    {
        _since = Clock.Now;
        ScheduleToDismiss(_config!.AutoDismissTimeSeconds);
    }

    /// <summary>In place of the time that it has left. 0 keeps it.</summary>
    public void ScheduleToDismiss(float seconds)
    {
        if (_isLeaving)
            return;
        _end?.Kill();
        _end = seconds <= 0 ? null : Tweens.Call(Math.Max(seconds - HideAnimationDelay, 0), RunOut).On(this);
    }

    public void OnButtonTapped()
    {
        if (IsAnswered)
            return;
        OnTap();
        _config?.ClickHandler?.Invoke();
    }

    /// <summary>The player has read it.</summary>
    public void OnTap()
    {
        IsAnswered = true;
        Leave();
    }

    public void OnBeginDrag(PointerEvent e) => (_dragged, _pressed) = (_config, e.Clicked);

    /// <summary>Upward it goes. The next one stays, though the finger may move on.</summary>
    public void OnDrag(PointerEvent e)
    {
        if (_dragged != _config)
            return;
        var isWiped = IsAnswered || e.Position.Y - e.PressPosition.Y >= LeastWipe * Display.Dpi / 160;
        // A hand that has only slipped still presses what it has hit.
        e.Clicked = isWiped ? null : _pressed;
        if (isWiped && !IsAnswered)
            OnTap();
    }

    // It may also have come below a pointer that rests.
    public void OnPointerEnter(PointerEvent e) =>
        _pointedSince = Clock.LastInput == Clock.RealNow ? Clock.RealNow : null;

    public void OnPointerExit(PointerEvent e) => _pointedSince = null;

    /// <summary>At once.</summary>
    public void Close()
    {
        if (_config is null)
            return;
        _end?.Kill();
        _config = null;
        GameEventBus.Instance.Dispatch(HideInlineNotificationEvent.Instance);
    }

    protected override void OnDestroyed()
    {
        _end?.Kill();
        base.OnDestroyed();
    }

    private async Task LeaveAfter(Task end, StandardInlineNotificationConfig config)
    {
        await end;
        if (ReferenceEquals(config, _config))
            Leave();
    }

    private void RunOut()
    {
        // Who points at it is about to press it, unless he just has.
        if (_pointedSince > Clock.LastTap && Clock.RealNow - Clock.LastInput < LongestRest)
        {
            ScheduleToDismiss(SecondsToPress);
            return;
        }
        MayBeMissed = HasButton;
        Leave();
    }

    /// <summary>The way it came.</summary>
    internal void Leave()
    {
        if (_config is null || _isLeaving)
            return;
        _isLeaving = true;
        _end?.Kill();
        TweenController.StartHideAnimation();
        _end = Tweens.Call(HideAnimationDelay, Close).On(this);
    }

    /// <returns>A text that needs no key, as the only value.</returns>
    private Dictionary<string, object?>? Translated(
        Func<PretranslatedInlineNotificationConfig, (string? Key, string? Text)> read
    ) =>
        _config is PretranslatedInlineNotificationConfig texts && read(texts) is (null, var text)
            ? text is null
                ? []
                : new() { ["1"] = text }
            : null;
}
