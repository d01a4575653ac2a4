namespace Lightbox;

internal readonly record struct EditState(string Text, int Caret, int Anchor);

/// <summary>What a text was before each step of writing. Letters written one after another are one step a word.</summary>
internal sealed class EditHistory
{
    private const int MostSteps = 100;

    private readonly List<EditState> _before = [];
    private readonly Stack<EditState> _undone = [];

    // What the present step writes, nothing where it deletes; none when the next edit begins another one.
    private string? _written;

    /// <param name="state">Before the edit.</param>
    /// <param name="text">What it writes.</param>
    public void Remember(EditState state, string text)
    {
        _undone.Clear();
        var goesOn = _written is { } last && state.Caret == state.Anchor && (text == "") == (last == "");
        if (!goesOn || text != "" && char.IsWhiteSpace(_written![^1]) && !char.IsWhiteSpace(text[0]))
            _before.Add(state);
        if (_before.Count > MostSteps)
            _before.RemoveAt(0);
        _written = text;
    }

    public void EndStep() => _written = null;

    public void Clear()
    {
        EndStep();
        _before.Clear();
        _undone.Clear();
    }

    /// <summary>The state before the last step, or the one that was left by going back; none at the end.</summary>
    public EditState? Go(EditState now, bool again)
    {
        EndStep();
        if (again)
        {
            if (!_undone.TryPop(out var next))
                return null;
            _before.Add(now);
            return next;
        }
        if (_before is not [.., var last])
            return null;
        _before.RemoveAt(_before.Count - 1);
        _undone.Push(now);
        return last;
    }
}
