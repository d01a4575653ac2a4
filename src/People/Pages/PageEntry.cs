namespace Lexaloo.People;

/// <summary>A block of a page in the list that shows it.</summary>
public sealed record PageEntry(PageBlock Block) : IFittedEntry
{
    public PageBlockKind Kind => Block.Kind.Value;

    public string FittedText => Block.Text ?? "";
}
