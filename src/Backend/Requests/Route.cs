namespace Lexaloo.Backend;

internal sealed record Route(string Verb, string[] Words, Func<Call, Reply> Answer, bool IsOpen)
{
    public int Names { get; } = Words.Count(IsName);

    public bool Matches(string[] path)
    {
        if (path.Length != Words.Length)
            return false;
        for (var i = 0; i < path.Length; i++)
            if (Words[i] != path[i] && !IsName(Words[i]))
                return false;
        return true;
    }

    /// <summary>What stands in the place of each name.</summary>
    public Dictionary<string, string> Values(string[] path) =>
        Words.Zip(path).Where(pair => IsName(pair.First)).ToDictionary(pair => pair.First[1..^1], pair => pair.Second);

    private static bool IsName(string word) => word is ['{', .., '}'];
}
