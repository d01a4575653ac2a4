using System.Collections;
using System.Numerics;
using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>Shows a field's text with its caret, and keeps the caret in view.</summary>
internal sealed class TextInputView(TextInput input, TextEditor editor)
{
    private const float BlinkSeconds = 0.5f;
    private const float CaretWidth = 1.5f;
    private const char Dot = '•';

    private TextCaret? _caret;
    private Vector2? _home;
    private Routine? _blinking;

    private TextGraphic? Display => input.Display.OrNull() is { Box: not null } display ? display : null;

    public void ShowText()
    {
        if (input.Hint.IsAlive())
            input.Hint.Active = editor.Text.Length == 0;
        if (Display is not { } display)
            return;
        display.Rich = false;
        display.Wrap = input.Kind == TextKind.Lines;
        display.Overflow = Overflow.Show;
        display.Text = input.Kind == TextKind.Password ? new string(Dot, editor.Text.Length) : editor.Text;
        if (input.IsSelected)
            ShowCaret();
    }

    public void ShowCaret()
    {
        if (Display is not { } display || !input.IsSelected)
            return;
        KeepInView(display);
        _caret ??= display.Object.Below<TextCaret>(inactive: true).FirstOrDefault() ?? MakeCaret(display);
        _caret.Color = display.Color;
        var isSelection = editor.Start != editor.End;
        _caret.Show(isSelection ? SelectedAreas(display) : [CaretArea(display)], isSelection);
        _caret.Enabled = true;
        input.StopRoutine(_blinking);
        _blinking = isSelection ? null : input.StartRoutine(Blink(_caret));
    }

    public void HideCaret()
    {
        input.StopRoutine(_blinking);
        _caret.OrNull()?.Show([], false);
        // A text that isn't written into shows its beginning.
        if (Display?.Box is { } box && _home is { } home)
            box.AnchoredPosition = home;
    }

    /// <summary>The place in the text that is nearest to the pointer.</summary>
    public int CaretAt(PointerEvent e)
    {
        if (Display is not { } display || !display.Box!.TryLocalPoint(e.Position, e.PressCamera, out var point))
            return editor.Caret;
        var area = display.Box.Area;
        return display.Layout.CaretAt(new Vector2(point.X - area.X, area.Top - point.Y));
    }

    public int CaretInNextLine(int direction)
    {
        if (Display is not { } display)
            return editor.Caret;
        var (x, line) = display.Layout.CaretBefore(editor.Caret);
        var y = direction < 0 ? line.Top - line.Height / 2 : line.Bottom + line.Height / 2;
        return y < display.Layout.Lines[0].Top ? 0
            : y > display.Layout.Lines[^1].Bottom ? editor.Text.Length
            : display.Layout.CaretAt(new Vector2(x, y));
    }

    private Area CaretArea(TextGraphic display)
    {
        var (x, line) = display.Layout.CaretBefore(editor.Caret);
        return ToBox(display, new Area(x - CaretWidth / 2, line.Top, CaretWidth, line.Height));
    }

    private Area[] SelectedAreas(TextGraphic display) =>
        [.. display.Layout.Cover(editor.Start, editor.End).Select(area => ToBox(display, area))];

    // From the layout, which counts downward.
    private static Area ToBox(TextGraphic display, Area area)
    {
        var box = display.Box!.Area;
        // The caret's own box has its pivot in the middle.
        return new Area(area.X - box.Width / 2, box.Height / 2 - area.Top, area.Width, area.Height);
    }

    private void KeepInView(TextGraphic display)
    {
        var box = display.Box!;
        _home ??= box.AnchoredPosition;
        var (x, line) = display.Layout.CaretBefore(editor.Caret);
        var moved = box.AnchoredPosition - _home.Value;
        var size = box.Area.Size;
        // Without more text than room, everything stands where it was; so does a single line that is higher than its box.
        var fits = display.Layout.Size.Y <= size.Y || display.LineCount == 1;
        var left = display.Layout.Size.X <= size.X ? 0 : Within(-moved.X, x - size.X, x);
        var top = fits ? 0 : Within(moved.Y, line.Bottom - size.Y, line.Top);
        box.AnchoredPosition = _home.Value + new Vector2(-left, top);
    }

    // A box may be smaller than what should be seen in it: then the beginning counts.
    private static float Within(float value, float low, float high) => Math.Min(Math.Max(value, low), high);

    private static TextCaret MakeCaret(TextGraphic display)
    {
        var item = new SceneObject("Caret", display.Object);
        (item.Box!.AnchorMin, item.Box.AnchorMax, item.Box.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        var caret = item.Add<TextCaret>();
        caret.Touchable = false;
        return caret;
    }

    private static IEnumerator Blink(TextCaret caret)
    {
        while (true)
        {
            yield return Wait.RealSeconds(BlinkSeconds);
            caret.Enabled = !caret.Enabled;
        }
    }
}
