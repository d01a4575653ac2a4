namespace Lexaloo.Backend;

/// <param name="LongestText">In the body of a question.</param>
internal sealed record Route(string Verb, string[] Words, Func<Call, Reply> Answer, bool IsOpen, int LongestText)
{
    private readonly bool _takesRest = Words[^1].StartsWith("{**", StringComparison.Ordinal);

    public int Names { get; } = Words.Count(IsName);

    /// <summary>Sorts before whatever is wider: words go before names, from the left, and names before all that is left.</summary>
    public string Order { get; } =
        string.Join(
            '/',
            Words.Select(word =>
                word.StartsWith("{**", StringComparison.Ordinal) ? '2'
                : IsName(word) ? '1'
                : '0'
            )
        );

    public bool Matches(string[] path)
    {
        if (_takesRest ? path.Length < Words.Length : path.Length != Words.Length)
            return false;
        for (var i = 0; i < Words.Length; i++)
            if (Words[i] != path[i] && !IsName(Words[i]))
                return false;
        return true;
    }

    /// <summary>What stands in the place of each name. A last one with stars before it takes all that is left.</summary>
    public Dictionary<string, string> Values(string[] path)
    {
        var values = new Dictionary<string, string>();
        for (var i = 0; i < Words.Length; i++)
        {
            if (Words[i] is ['{', '*', '*', .. var rest, '}'])
                values.Add(rest, string.Join('/', path[i..]));
            else if (Words[i] is ['{', .. var name, '}'])
                values.Add(name, path[i]);
        }
        return values;
    }

    private static bool IsName(string word) => word is ['{', .., '}'];
}
