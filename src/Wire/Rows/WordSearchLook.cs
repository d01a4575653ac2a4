namespace Lexaloo.Wire;

/// <summary>Colours of their own for word searches about some things. Its id is that of the theme.</summary>
public sealed class WordSearchLook : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>What they are about, as `content/word-search` names it.</summary>
    public string[] Categories { get; set; } = [];

    string IBackendRow.RowId => Id;
}
