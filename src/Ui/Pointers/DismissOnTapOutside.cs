using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lies on the veil: a tap there closes the top dialog, if that wants it.</summary>
public sealed class DismissOnTapOutside : WidgetBase, IPointerClick, IPointerDown, IPointerUp
{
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
}
