namespace Lexaloo.App;

/// <summary>An entry of a list that several features fill. The smaller rank goes first.</summary>
internal sealed class ListEntry
{
    /// <summary>The id of a row or an experiment, a point, and its field or variable.</summary>
    public string List { get; set; } = "";

    public int Rank { get; set; }

    public string Value { get; set; } = "";
}
