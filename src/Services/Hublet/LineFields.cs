namespace Brisko.Plenk.Services.Hublet;

/// <summary>
/// Reads the fields of a line in the order in which they stand there. A key includes its blank and colon, and its value
/// follows at once. A field that isn't found is empty, and the next is searched from the same place.
/// </summary>
public struct LineFields(string line, int position)
{
    /// <summary>The value up to the next blank.</summary>
    public string Next(string key)
    {
        if (!Find(key))
            return "";
        var start = position;
        position = line.IndexOf(' ', start) is var blank and >= 0 ? blank : line.Length;
        return line[start..position];
    }

    /// <summary>The value up to the end of the line, blanks included.</summary>
    public string Last(string key) => Find(key) ? line[position..] : "";

    private bool Find(string key)
    {
        var found = line.IndexOf(key, position, StringComparison.Ordinal);
        if (found >= 0)
            position = found + key.Length;
        return found >= 0;
    }
}
