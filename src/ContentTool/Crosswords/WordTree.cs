namespace Lexaloo.ContentTool;

/// <summary>The words that begin in the same way, letter by letter.</summary>
internal sealed class WordTree
{
    private readonly WordTree?[] _next = new WordTree?[26];

    public static WordTree Of(IEnumerable<string> words)
    {
        var tree = new WordTree();
        foreach (var word in words)
            word.Aggregate(tree, static (branch, letter) => branch._next[letter - 'A'] ??= new());
        return tree;
    }

    /// <returns>None when no word goes on with the letter.</returns>
    public WordTree? After(char letter) => _next[letter - 'A'];
}
