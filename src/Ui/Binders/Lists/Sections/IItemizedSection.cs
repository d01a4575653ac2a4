namespace Lexaloo.Ui;

/// <summary>A section with a cell for each of its items.</summary>
public interface IItemizedSection : ISection
{
    int Count();

    object? GetItemAtIndex(int index);
}
