using Brisko.Core.QLogger;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lies on the root of each dialog's template and says how the stack has to treat it.</summary>
public abstract class DialogBase : Component
{
    /// <summary>So long a finger may already have been on its way when something comes by itself.</summary>
    private const float SecondsToSee = 0.7f;

    private const float SecondsToAim = 0.3f;

    private ISecondaryCamera? _secondaryCamera;
    private double _came = double.PositiveInfinity;
    private double _seen = double.NegativeInfinity;
    private DialogSpawnRequest? _request;

    /// <summary>Everything below is darkened.</summary>
    [Set]
    public bool Dimming { get; set; } = true;

    /// <summary>Nothing below can be touched.</summary>
    [Set]
    public bool Modal { get; set; } = true;

    [Set]
    public bool DismissOnTapOutside { get; set; }

    /// <summary>What lies below stays visible.</summary>
    [Set]
    public bool CanSeeThrough { get; set; }

    /// <summary>A place of its own with a way back, which the player may leave for another one at any time.</summary>
    [Set]
    public bool IsScreen { get; set; }

    /// <summary>While this dialog is the top one, the veil stays where it is.</summary>
    [Set]
    public bool IgnoreInputBlockerStack { get; set; }

    /// <summary>It is a part of another screen.</summary>
    public bool IsEmbedded { get; private set; }

    public ViewModelBase? ViewModel { get; private set; }

    /// <summary>None for an object that was put on the stack without a row of its own.</summary>
    public ProtoDialog? TemplateData { get; private set; }

    public Observable<DialogLifecycle> DialogState { get; private set; } = new(DialogLifecycle.Pending);

    /// <summary>It is neither on its way in nor out.</summary>
    public bool IsStable { get; protected set; }

    /// <summary>It has come by itself just now: whoever was about to touch something below it still hits that.</summary>
    internal bool IsStillUnseen => double.IsPositiveInfinity(_seen);

    /// <summary>It has, and the player hasn't tapped since he could touch it.</summary>
    internal bool IsUntouched => Clock.LastTap < _seen;

    /// <summary>His last tap has hit something below it.</summary>
    internal bool IsPassed => IsUntouched && Clock.LastTap > _came;

    /// <summary>It may be closed without the player.</summary>
    public bool IsEligibleToBeAutomaticallyClosed { get; private set; }

    /// <summary>The player has gone back from it, without an answer.</summary>
    public bool IsDismissed { get; internal set; }

    /// <summary>It stands beside the main screen, or would if there were room.</summary>
    public bool IsSecondary => _secondaryCamera is { IsOn: true };

    /// <summary>It lies over the main screen, and is no part of it.</summary>
    public bool IsOverlay => !IsEmbedded && !IsSecondary;

    /// <summary>It hides all that lies below it.</summary>
    public bool IsPage => !CanSeeThrough && IsOverlay;

    public bool IsSidePanel => IsEmbedded || IsSecondary && _secondaryCamera!.IsSidePanel;

    /// <summary>It shows what was, until it goes.</summary>
    public bool IsResting { get; private set; }

    /// <summary>What it has come of, if it was asked for.</summary>
    internal Deed? Deed { get; private set; }

    /// <summary>Tells it from others, also once it is gone.</summary>
    internal object Mark { get; } = new();

    /// <summary>Called when nothing of it can be seen any more, which may be later than it has closed.</summary>
    internal event Action? Gone;

    internal IEnumerable<Camera> Cameras => Object.Below<Camera>(inactive: true);

    /// <inheritdoc cref="DialogSpawnRequest.IsLeft"/>
    public bool IsLeft
    {
        get => _request is { IsLeft: true };
        internal set => _request?.IsLeft = value;
    }

    protected IDialogTweenController? TweenController { get; private set; }

    protected DialogStack? Stack { get; private set; }

    /// <summary>It is there at once.</summary>
    internal bool BypassShowAnimation { get; private set; }

    /// <param name="whenVisible">Called once the dialog has appeared.</param>
    public abstract void Show(Action whenVisible);

    public abstract void Hide(Action whenHidden);

    public void Pop() => Stack?.PopDialog(this);

    public void DestroyDialogImmediately() => Stack?.DestroyDialogImmediately(this);

    /// <summary>It is about to go. Until then it keeps what it shows, whatever happens meanwhile.</summary>
    public void Rest()
    {
        IsResting = true;
        foreach (var part in Object.Below<ViewModelBase>(inactive: true))
            part.Rest();
    }

    public void SetDialogModal(bool modal)
    {
        Modal = modal;
        Stack?.CheckForAnyDialogModal();
    }

    public void SetAsEmbedded()
    {
        Dimming = Modal = DismissOnTapOutside = CanSeeThrough = false;
        IsEmbedded = true;
    }

    public BlockerVariant GetBlockerVariant() =>
        IsEmbedded
            ? BlockerVariant.None
            : (ViewModel as IBlockerVariantOverride)?.BlockerVariantOverride
                ?? TemplateData?.BlockerVariant
                ?? BlockerVariant.Transparent;

    public bool DoesInputBlocking() => !IsEmbedded && (Modal || Dimming || GetBlockerVariant() != BlockerVariant.None);

    /// <summary>The tween controller says that the dialog has appeared.</summary>
    public virtual void OnStartShowAnimationComplete() => ViewModel?.TweenInComplete();

    internal void JoinStack(DialogStack stack, DialogSpawnRequest request)
    {
        (Stack, _request) = (stack, request);
        TemplateData = request.ProtoDialog;
        Deed = request.Deed;
        DialogState = request.DialogState;
        IsEligibleToBeAutomaticallyClosed = IsScreen || request.ProtoDialog.EligibleToBeAutomaticallyClosed;
        BypassShowAnimation = request.BypassShowAnimation;
    }

    /// <summary>
    /// Until its own buttons take touches, what lies beside it does; those on itself are for nothing below it a moment sooner.
    /// </summary>
    internal void LetBeSeen()
    {
        Object.GetOrAddComponent<Settling>().Begin(SecondsToSee + SecondsToAim);
        var group = Object.GetOrAddComponent<Group>();
        (_came, _seen) = (Clock.RealNow, double.PositiveInfinity);
        group.BlocksTouches = false;
        Tweens.Call(SecondsToSee, () => group.BlocksTouches = true).On(this);
        Tweens
            .Call(SecondsToSee + SecondsToAim, () =>
            {
                _seen = Clock.RealNow;
                GameEventBus.Instance.Dispatch(new DialogBlockerNeedUpdateEvent());
            })
            .On(this);
    }

    /// <summary>Its way ends here; the object goes too.</summary>
    internal void Release()
    {
        Stack = null;
        DialogState.Value = DialogLifecycle.Closed;
        Object.Destroy();
    }

    protected override void OnCreated()
    {
        ViewModel = Object.Get<ViewModelBase>();
        TweenController = Object.Below<IDialogTweenController>(inactive: true).FirstOrDefault();
        _secondaryCamera = Object.Below<ISecondaryCamera>(inactive: true).FirstOrDefault();
    }

    protected override void OnDestroyed() => Gone?.Invoke();

    // Each dialog moves in once, be it the top one or not.
    protected override void OnStarted()
    {
        if (ViewModel is { IsInitialized: false })
            Log<DialogBase>.Error($"DialogBase '{Object.Name}' starting before ViewModel IsInitialized!");
        if (TweenController is null)
        {
            Log<DialogBase>.Error($"{ViewModel?.GetType().Name} missing dialogTweenController.");
            OnStartShowAnimationComplete();
        }
        // A part of a screen comes and goes with that.
        else if (BypassShowAnimation || IsEmbedded || DialogState.Value > DialogLifecycle.AnimatingIn)
        {
            TweenController.ShowAnimationComplete();
        }
        else
        {
            TweenController.StartShowAnimation();
        }
    }
}
