namespace Lexaloo.ContentTool;

/// <summary>A word of a wheel's grid, with its first square.</summary>
internal sealed record WheelWord(string Word, int X, int Y, bool IsAcross)
{
    public IEnumerable<(int X, int Y, char Letter)> Letters =>
        Word.Select((letter, i) => (IsAcross ? X + i : X, IsAcross ? Y : Y + i, letter));
}
