using System.Text.RegularExpressions;

namespace Lexaloo.Backend;

/// <summary>Requests that nobody answers, with their counts: what is still to do.</summary>
internal sealed partial class Strangers
{
    private readonly Tally _tally = new();

    public void Add(string verb, string path) => _tally.Add($"{verb} {Number().Replace(path, "#")}");

    public IEnumerable<StatusRow> List() => _tally.List().OrderByDescending(static row => row.Value);

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
