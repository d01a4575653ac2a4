using System.Collections;
using System.Numerics;
using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>
/// Shows a field's text with its caret. Before each drawing it follows whatever has changed, so that the caret stays in
/// view when the field gets another size too.
/// </summary>
internal sealed class TextInputView(TextInput input, TextEditor editor)
{
    private const float BlinkSeconds = 0.5f;
    private const float CaretWidth = 1.5f;
    private const float ComposedLine = 1;
    private const char Dot = '•';

    private readonly record struct Seen(
        TextLayout Layout,
        Area Box,
        Color Color,
        CaretPlace Caret,
        int Anchor,
        ComposedText Composed,
        bool On
    );

    private TextGraphic? _followed;
    private TextCaret? _caret;
    private Routine? _blinking;
    private Seen _seen;

    // Where the caret belongs when it goes through lines that are shorter.
    private float? _column;

    private TextGraphic? Display => input.Display.OrNull() is { Box: not null } display ? display : null;
    private ComposedText _composed = ComposedText.None;

    private bool IsComposing => _composed.Text != "";
    private CaretPlace Caret =>
        IsComposing ? new(editor.Start + _composed.Caret) : new(editor.Caret, editor.IsAtLineEnd);

    // What is composed takes the place of the selection, as it will when it is written.
    private string Text =>
        IsComposing ? editor.Text[..editor.Start] + _composed.Text + editor.Text[editor.End..] : editor.Text;

    /// <summary>Lines of the caret's paragraph begin at the right.</summary>
    public bool RunsLeft => Display?.Layout.Locate(Caret).Line.Line.RunsLeft ?? false;

    public void Follow()
    {
        StopFollowing();
        _followed = Display;
        _followed?.BeforeRender += Update;
    }

    public void StopFollowing()
    {
        _followed?.BeforeRender -= Update;
        _followed = null;
    }

    public void Compose(ComposedText text)
    {
        if (text == _composed)
            return;
        _composed = text;
        ShowText();
    }

    /// <summary>In pixels of the screen.</summary>
    public Area? FindCaret()
    {
        if (Display is not { } display)
            return null;
        var area = CaretArea(display);
        var toScreen = Composition.ToScreen(display.Object, display.Object.Above<Canvas>()?.ShownBy);
        var center = display.Box!.Area.Center;
        var low = Vector3.Transform(new(center.X + area.X, center.Y + area.Y, 0), toScreen);
        var high = Vector3.Transform(new(center.X + area.Right, center.Y + area.Top, 0), toScreen);
        return new Area(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public void ShowText()
    {
        if (input.Hint.IsAlive())
            input.Hint.Active = Text.Length == 0;
        if (Display is not { } display)
            return;
        display.Rich = false;
        display.Wrap = input.Kind == TextKind.Lines;
        display.Overflow = Overflow.Show;
        display.Text = input.Kind == TextKind.Password ? new string(Dot, Text.Length) : Text;
    }

    public void ShowCaret()
    {
        _seen = default;
        if (Display is { } display)
            _caret ??= display.Object.Below<TextCaret>(inactive: true).FirstOrDefault() ?? MakeCaret(display);
    }

    public void HideCaret()
    {
        input.StopRoutine(_blinking);
        _caret.OrNull()?.Show([], false);
    }

    /// <summary>The place in the text that is nearest to a point of the screen.</summary>
    public CaretPlace PlaceAt(Vector2 screen, Camera? camera) =>
        Display is { } display && display.Box!.TryLocalPoint(screen, camera, out var point)
            ? display.Layout.CaretAt(display.ToLayout(point))
            : Caret;

    public CaretPlace InNextLine(int direction)
    {
        if (Display is not { } display)
            return Caret;
        var (x, line) = display.Layout.Locate(Caret);
        _column ??= x;
        var y = direction < 0 ? line.Top - line.Height / 2 : line.Bottom + line.Height / 2;
        return y < display.Layout.Lines[0].Top ? new(0)
            : y > display.Layout.Lines[^1].Bottom ? new(editor.Text.Length)
            : display.Layout.CaretAt(new Vector2(_column.Value, y));
    }

    public void ForgetColumn() => _column = null;

    public CaretPlace AtLineEdge(int direction)
    {
        if (Display?.Layout.Locate(Caret).Line.Line is not { } line)
            return new(direction < 0 ? 0 : editor.Text.Length);
        return direction < 0 ? new(line.Start) : line.LastCaret;
    }

    private void Update(TextGraphic display)
    {
        var isOn = input.IsSelected;
        var seen = new Seen(display.Layout, display.Box!.Area, display.Color, Caret, editor.Anchor, _composed, isOn);
        if (seen == _seen)
            return;
        _seen = seen;
        // A text that isn't written into shows its beginning.
        display.Scroll = isOn ? ScrollTo(display, Caret, display.Scroll) : ScrollTo(display, default, default);
        if (!isOn || _caret.OrNull() is not { } caret)
            return;
        var isSelection = editor.Start != editor.End && !IsComposing;
        caret.Color = display.Color;
        caret.Show(isSelection ? SelectedAreas(display) : [CaretArea(display), .. ComposedLines(display)], isSelection);
        caret.Enabled = true;
        input.StopRoutine(_blinking);
        _blinking = isSelection || IsComposing ? null : input.StartRoutine(Blink(caret));
    }

    private Area CaretArea(TextGraphic display)
    {
        var (x, line) = display.Layout.Locate(Caret);
        var area = ToBox(display, new Area(x - CaretWidth / 2, line.Top, CaretWidth, line.Height));
        // At the edges it would be cut in half; so would one behind blanks that hang over the end of a line.
        var edge = display.Box!.Area.Width / 2;
        return area with { X = Math.Max(Math.Min(area.X, edge - CaretWidth), -edge) };
    }

    private IEnumerable<Area> ComposedLines(TextGraphic display) =>
        display
            .Layout.Cover(editor.Start, editor.Start + _composed.Text.Length)
            .Select(area => ToBox(display, area) with { Height = ComposedLine });

    private Area[] SelectedAreas(TextGraphic display) =>
        [.. display.Layout.Cover(editor.Start, editor.End).Select(area => ToBox(display, area))];

    // From the layout, which counts downward, to the caret's own box, which has its pivot in the middle.
    private static Area ToBox(TextGraphic display, Area area)
    {
        var (size, scroll) = (display.Box!.Area.Size, display.Scroll);
        var (x, y) = (area.X + scroll.X, area.Y + scroll.Y);
        return new Area(x - size.X / 2, size.Y / 2 - y - area.Height, area.Width, area.Height);
    }

    /// <summary>How far the text has to be moved so that its box is filled, and the caret seen in it.</summary>
    private static Vector2 ScrollTo(TextGraphic display, CaretPlace caret, Vector2 scroll)
    {
        var (layout, size) = (display.Layout, display.Box!.Area.Size);
        var (x, line) = layout.Locate(caret);
        var (left, right) = (x, x);
        foreach (var one in layout.Lines)
            (left, right) = (Math.Min(left, one.X), Math.Max(right, one.X + one.Width));
        var (top, bottom) = (layout.Lines[0].Top, layout.Lines[^1].Bottom);
        // A single line may be higher than its box.
        var isHigh = layout.Lines.Length > 1 && bottom - top > size.Y;
        return new(
            display.Wrap || right - left <= size.X ? 0 : Within(scroll.X, (left, right), (x, x), size.X),
            isHigh ? Within(scroll.Y, (top, bottom), (line.Top, line.Bottom), size.Y) : 0
        );
    }

    private static float Within(float scroll, (float Low, float High) all, (float Low, float High) part, float room)
    {
        scroll = Math.Max(Math.Min(scroll, -all.Low), room - all.High);
        // What is larger than the room shows its beginning.
        return Math.Max(Math.Min(scroll, room - part.High), -part.Low);
    }

    private static TextCaret MakeCaret(TextGraphic display)
    {
        var item = new SceneObject("Caret", display.Object) { IsRemade = true };
        (item.Box!.AnchorMin, item.Box.AnchorMax, item.Box.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        var caret = item.Add<TextCaret>();
        caret.Touchable = false;
        return caret;
    }

    private static IEnumerator Blink(TextCaret caret)
    {
        while (true)
        {
            yield return Wait.Seconds(BlinkSeconds);
            caret.Enabled = !caret.Enabled;
        }
    }
}
