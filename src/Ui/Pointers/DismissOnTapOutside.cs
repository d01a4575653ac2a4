using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lies on the veil: a tap there closes the top dialog, if that wants it.</summary>
public sealed class DismissOnTapOutside : WidgetBase, IPointerClick, IPointerDown, IPointerUp
{
    /// <summary>Who was about to touch something else sees first what has come over it.</summary>
    private const double SecondsToSee = 1;

    private DialogStack? _dialogs;

    public void OnPointerClick(PointerEvent eventData) { }

    public void OnPointerDown(PointerEvent eventData) { }

    public void OnPointerUp(PointerEvent eventData)
    {
        if (ModelRoot is not { InputDisablerSystem.InputDisabled: true } root)
            return;
        var dialogs = root.DialogManager.DialogStack;
        if (dialogs.TopDialog.Value is { DismissOnTapOutside: true })
            dialogs.Dismiss();
        else
            eventData.Clicked = null;
    }

    protected override void OnEnabled()
    {
        _dialogs = ModelRoot?.Find<DialogManager>()?.DialogStack;
        _dialogs?.TopDialog.Changed += OnTopChanged;
        OnTopChanged(null, null);
    }

    protected override void OnDisabled() => _dialogs?.TopDialog.Changed -= OnTopChanged;

    private void OnTopChanged(object? sender, EventArgs? e)
    {
        if (_dialogs?.TopDialog.Value is { Deed.IsUnasked: true })
            Object.GetOrAddComponent<Settling>().Begin(SecondsToSee);
    }
}
