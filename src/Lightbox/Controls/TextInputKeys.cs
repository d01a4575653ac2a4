/*
 * Turns typed text and key presses into edits, caret moves and submits for one field. The field
 * hooks Write and Press to the stage's keys while it is selected. Changes of the text go through
 * the field's Edit, which drops them when the field isn't reactive and raises Changed only if the
 * text differs. Caret moves and selections go straight to the editor, with the view working out
 * the places that depend on the layout.
 */
namespace Lightbox;

/// <summary>What each key does in a text field, and what of a text goes into it.</summary>
internal sealed class TextInputKeys(TextInput input, TextEditor editor, TextInputView view)
{
    /// <summary>
    /// Pasted text and the enter key's line break come through here too, so they are filtered like
    /// typing. Outside Lines, "\na\nb\n" becomes "a b".
    /// </summary>
    public void Write(string text)
    {
        text = text.ReplaceLineEndings("\n");
        if (input.Kind == TextKind.Digits)
            text = string.Concat(text.Where(char.IsAsciiDigit));
        else if (input.Kind != TextKind.Lines)
            text = text.Trim('\n').Replace('\n', ' ');
        text = string.Concat(text.Replace('\t', ' ').Where(static character => !IsControl(character)));
        if (text.Length == 0)
            return;
        // Edit moves the caret of a Digits field to the end before it runs this, so the selection
        // has to be made inside.
        input.Edit(() =>
        {
            // A whole code takes the place of one that was begun.
            if (input.Kind == TextKind.Digits && text.Length == input.Limit)
                editor.Select(0, editor.Text.Length);
            editor.Insert(text, input.Limit);
        });
    }

    public void Press(KeyPress press)
    {
        // Up and Down keep the remembered column through shorter lines; other keys drop it.
        if (press.Key is not (Key.Up or Key.Down))
            view.ForgetColumn();
        switch (press.Key)
        {
            case Key.Backspace or Key.Delete:
                input.Edit(() => editor.Delete(press.Key == Key.Backspace ? -1 : 1, press.Command));
                break;
            case Key.Left or Key.Right:
                // Compares twice: Left gives -1 in text that runs right, but true == true and so 1
                // in text that runs left.
                Step(press.Key == Key.Left == view.RunsLeft ? 1 : -1, press);
                break;
            case Key.Up or Key.Down when input.Kind == TextKind.Lines:
                MoveTo(view.InNextLine(press.Key == Key.Up ? -1 : 1), press.Shift);
                break;
            case Key.Home or Key.End when !press.Command:
                MoveTo(view.AtLineEdge(press.Key == Key.Home ? -1 : 1), press.Shift);
                break;
            // Up gets here only in fields without Lines, Home only with Command.
            case Key.Home or Key.Up:
                editor.Move(0, press.Shift);
                break;
            case Key.End or Key.Down:
                editor.Move(editor.Text.Length, press.Shift);
                break;
            case Key.Enter when BeginsLine(press):
                Write("\n");
                break;
            case Key.Enter when !press.IsRepeat:
                input.Submit();
                break;
            case Key.Tab:
                input.SelectNext(press.Shift ? -1 : 1);
                break;
            // Comes last, so keys handled above keep their meaning with Command held.
            case var _ when press.Command:
                Command(press);
                break;
        }
    }

    private void Command(KeyPress press)
    {
        switch (press.Key)
        {
            case Key.A:
                editor.Select(0, editor.Text.Length);
                break;
            case Key.C or Key.X when input.Kind != TextKind.Password && editor.Selected.Length > 0:
                Clipboard.Text = editor.Selected;
                if (press.Key == Key.X)
                    input.Edit(() => editor.Insert("", 0));
                break;
            case Key.V:
                Write(Clipboard.Text);
                break;
            case Key.Y or Key.Z:
                input.Edit(() => editor.Undo(again: press.Shift || press.Key == Key.Y));
                break;
        }
    }

    // A selection is left at the edge to which the key points.
    private void Step(int direction, KeyPress press)
    {
        // With 2 to 5 selected, a step back lands on 2 and one forward on 5, wherever the caret
        // was.
        var isLeft = !press.Shift && editor.Start != editor.End;
        var edge = direction < 0 ? editor.Start : editor.End;
        editor.Move(isLeft ? edge : editor.Beside(direction, press.Command), press.Shift);
    }

    private void MoveTo(Typesetting.CaretPlace place, bool select) =>
        editor.Move(place.Character, select, place.IsAtLineEnd);

    /// <summary>
    /// When false, Enter submits instead. With SubmitKey.CommandEnter, plain Enter begins a line
    /// and Command+Enter submits.
    /// </summary>
    private bool BeginsLine(KeyPress press) =>
        input.Kind == TextKind.Lines
        && input.Submits switch
        {
            SubmitKey.Enter => press.Shift,
            SubmitKey.CommandEnter => !press.Command,
            _ => true,
        };

    private static bool IsControl(char character) => character != '\n' && char.IsControl(character);
}
