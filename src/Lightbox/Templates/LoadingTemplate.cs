namespace Lightbox.Templates;

/// <summary>A template whose objects are there, and what it names in other files.</summary>
internal sealed class LoadingTemplate : References
{
    public LoadingTemplate(TemplateTree tree, FolderLocator files)
        : base(files)
    {
        Tree = tree;
        // What lacks at first is no mistake yet.
        tree.Fill(this, new TemplateReport());
    }

    public TemplateTree Tree { get; }

    /// <summary>The addresses of the files whose objects it has, its own among them.</summary>
    public IReadOnlyCollection<string> Parts { get; set; } = [];

    public bool HasMistakes { get; set; }
}
