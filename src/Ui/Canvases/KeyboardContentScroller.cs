using System.Numerics;
using Lexaloo.Common.Devices;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Moves content up while the on-screen keyboard lies over the field that is written in. Without such a keyboard it does
/// nothing.
/// </summary>
public class KeyboardContentScroller : Component, ILateStep
{
    private TextInput? _field;

    [Set]
    [RequireField]
    public Box? Content { get; set; }

    /// <summary>Shows the content; none for what lies on the screen itself.</summary>
    [Set]
    public Camera? UiCamera { get; set; }

    /// <summary>How far up the content is moved.</summary>
    public float CurrentOffset { get; private set; }

    void ILateStep.LateStep()
    {
        var keyboard = KeyboardUtils.SoftKeyboard;
        var isOpen = keyboard?.IsVisible == true;
        var field = isOpen ? Selection.Object.OrNull()?.Get<TextInput>() : null;
        if (field != _field)
        {
            MoveTo(0);
            // A later tap on the field opens the keyboard again.
            if (!isOpen)
                _field.OrNull()?.Deselect();
            _field = field;
        }
        // The keyboard may still be on its way up.
        if (field is not null && CurrentOffset == 0)
            MoveTo(FindOffset(field));
    }

    protected override void OnDisabled() => MoveTo(0);

    /// <summary>All in pixels.</summary>
    protected virtual float Rise(float overlap, float keyboardHeight) => overlap;

    private float FindOffset(TextInput field)
    {
        var height = KeyboardUtils.GetKeyboardHeight(includeInput: !field.HideInputLine);
        var area = RectTransformUtils.GetScreenPositionFromRect(field.Box!, UiCamera);
        var overlap = area.Y + area.Height - (Display.Height - height);
        if (height == 0 || overlap <= 0 || area.X >= Display.Width || area.Right <= 0)
            return 0;
        var pixels = RectTransformUtils.GetScreenPositionFromRect(Content!, UiCamera).Height / Content!.Area.Height;
        return Rise(overlap, height) / pixels;
    }

    private void MoveTo(float offset)
    {
        if (offset != CurrentOffset)
            Content.OrNull()?.AnchoredPosition += new Vector2(0, offset - CurrentOffset);
        CurrentOffset = offset;
    }
}
