using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The veil between dialogs and what lies below them: it darkens that, and keeps touches from it.</summary>
public sealed class InputDisablerViewModel : ViewModelBase, IEventSubscriber<SecondaryInputDisabledEvent>
{
    public enum DisablerTypes
    {
        UIRoot,
        Gameboard,
        Secondary,
    }

    private Tween? _fade;
    private Routine? _brightening;

    /// <summary>What it lies over.</summary>
    [Set]
    public DisablerTypes DisablerType { get; set; }

    [Set, RequireField]
    public Group? CanvasGroup { get; set; }

    [Set, RequireField]
    public LastVeil Last { get; set; } = null!;

    [Set]
    public float TweenDuration { get; set; } = 0.3f;

    /// <summary>The darkest that one of the dialogs asks for.</summary>
    public BlockerVariantOrOpaque BlockerVariantOrOpaque
    {
        get
        {
            var variants = Dialogs.AllDialogs.Select(static dialog => dialog.GetBlockerVariant());
            var darkest = variants.DefaultIfEmpty(BlockerVariant.None).Min();
            return darkest == BlockerVariant.Dark && PerformanceFeatures.MakeDarkScrimsOpaque
                ? BlockerVariantOrOpaque.Opaque
                : (BlockerVariantOrOpaque)darkest;
        }
    }

    private DialogStack Dialogs => ModelRoot.DialogManager.DialogStack;

    private static bool IsAnswerAwaited => !ModelRoot.DialogManager.Waits.WhenNone.IsCompleted;

    private bool IsInputDisabled =>
        DisablerType switch
        {
            DisablerTypes.UIRoot => ModelRoot.InputDisablerSystem.DialogInputDisabled,
            DisablerTypes.Gameboard => ModelRoot.InputDisablerSystem.GameboardInputDisabled,
            _ => ModelRoot.InputDisablerSystem.SecondaryInputDisabled,
        };

    /// <summary>The last of several that always come together.</summary>
    public void OnEvent(SecondaryInputDisabledEvent eventData)
    {
        if (CanvasGroup.OrNull() is not { } veil)
            return;
        _fade?.Kill();
        StopRoutine(_brightening);
        var (wasDisabled, isDisabled) = (veil.BlocksTouches, IsInputDisabled);
        // Nobody waits for it to fade.
        veil.BlocksTouches = isDisabled && Dialogs.FirstDialog() is not { IsStillUnseen: true };
        if (!isDisabled)
        {
            SetOpaque(false);
            // Its dialog has gone below a page, or what hides a log-out, and it would come to lie over that.
            if (
                !Dialogs.IsAnyScrimVisible
                && (wasDisabled && Dialogs.IsDialogStackOpaque.Value || ModelRoot.DialogManager.IsPlayerLeaving)
            )
                veil.Alpha = 0;
            if (veil.Object.Active)
                _brightening = StartRoutine(Brighten(veil));
            return;
        }
        if (Dialogs.TopDialog.Value is not { IgnoreInputBlockerStack: true })
            NotifyPropertyChanged(nameof(BlockerVariantOrOpaque));
        if (!veil.Object.Active)
            veil.Alpha = 0;
        veil.Object.Active = true;
        Darken(veil);
    }

    /// <summary>
    /// The veil lies behind another dialog now. One that it covers or uncovers by that gets dark or bright slowly. Pages come
    /// over the veil of what lies below them.
    /// </summary>
    public void Move(Camera? from, Camera? to)
    {
        if (
            CanvasGroup.OrNull() is not { BlocksTouches: true, Object.Active: true } veil
            || BlockerVariantOrOpaque == BlockerVariantOrOpaque.Opaque
            || DialogOf(from) is not { IsPage: false } last
            || DialogOf(to) is not { IsPage: false } next
        )
        {
            Last.End();
            return;
        }
        _fade?.Kill();
        var isBack = Dialogs.AllDialogs.IndexOf(next) > Dialogs.AllDialogs.IndexOf(last);
        veil.Alpha = Last.Follow(from!, to!, isBack);
        Darken(veil);
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<SecondaryInputDisabledEvent>(this);
        CanvasGroup?.Object.Active = false;
        OnEvent(new SecondaryInputDisabledEvent(false));
    }

    private static DialogBase? DialogOf(Camera? camera) => camera?.Object.Above<DialogBase>();

    /// <summary>Another dialog often follows, at once or with the answer that the player waits for, and finds it dark still.</summary>
    private IEnumerator<object?> Brighten(Group veil)
    {
        var fade = _fade = veil.FadeTo(0, TweenDuration)
            .Ease(Ease.InQuad)
            .WhenComplete(() => veil.Object.Active = false);
        while (fade.IsActive)
        {
            if (IsAnswerAwaited)
            {
                fade.Pause();
                yield return Wait.Until(() => !IsAnswerAwaited);
                fade.Play();
            }
            yield return Wait.Frame;
        }
    }

    /// <summary>However often it begins, it takes no longer.</summary>
    private void Darken(Group veil) =>
        _fade = veil.FadeTo(1, TweenDuration * (1 - veil.Alpha))
            .WhenComplete(() => SetOpaque(BlockerVariantOrOpaque == BlockerVariantOrOpaque.Opaque));

    private void SetOpaque(bool isOpaque)
    {
        if (DisablerType == DisablerTypes.UIRoot)
            Dialogs.IsScrimOpaque = isOpaque;
    }
}
