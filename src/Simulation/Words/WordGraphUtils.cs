namespace Lexaloo.Simulation.Words;

public static class WordGraphUtils
{
    /// <summary>
    /// The graph's words, each before its extensions. A path is no longer extended once it is longer than
    /// <paramref name="maxLength"/>, so words of one letter more are still listed.
    /// </summary>
    public static IEnumerable<string> GetAllWords(WordGraph wordGraph, Alphabet alphabet, int maxLength) =>
        alphabet.ConvertDawgFormatToWordlist(Walk(wordGraph, maxLength));

    private static IEnumerable<byte[]> Walk(WordGraph graph, int maxLength)
    {
        if (graph.IsEndOfWord(0))
            yield return [];
        // The node reached with each letter of the path.
        var path = new List<int>();
        for (var child = graph.GetChildPointer(0); child != 0; )
        {
            path.Add(child);
            if (graph.IsEndOfWord(child))
                yield return [.. path.Select(node => graph.Nodes[node].Letter)];

            child = path.Count > maxLength ? 0 : graph.GetChildPointer(child);
            while (child == 0 && path.Count > 0)
            {
                var last = path[^1];
                path.RemoveAt(path.Count - 1);
                if (!graph.Nodes[last].IsEndOfList)
                    child = last + 1;
            }
        }
    }
}
