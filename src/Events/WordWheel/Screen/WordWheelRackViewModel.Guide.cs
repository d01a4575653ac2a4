namespace Lexaloo.Events;

// Draws a word over the wheel again and again, until the player touches it.
public sealed partial class WordWheelRackViewModel
{
    private const float StepSeconds = 0.6f;
    private const float PauseSeconds = 1.5f;

    private Routine? _guide;

    public void StartGuide(string word)
    {
        StopGuide();
        _guide = StartRoutine(Guide(word));
    }

    private void StopGuide()
    {
        if (_guide is null)
            return;
        StopRoutine(_guide);
        _guide = null;
        Lead([]);
    }

    private IEnumerator<object?> Guide(string word)
    {
        var way = new List<WordWheelTileViewModel>();
        foreach (var letter in word)
            if (_tiles.Find(tile => tile.Letter == $"{letter}" && !way.Contains(tile)) is { } tile)
                way.Add(tile);
        while (true)
        {
            yield return Wait.Seconds(PauseSeconds);
            for (var count = 1; count <= way.Count; count++)
            {
                Lead(way[..count]);
                yield return Wait.Seconds(StepSeconds);
            }
            Lead([]);
        }
    }

    private void Lead(IReadOnlyList<WordWheelTileViewModel> way)
    {
        foreach (var tile in _tiles)
            tile.SetSelected(way.Contains(tile));
        DrawLines(way);
    }
}
