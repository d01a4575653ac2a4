namespace Lexaloo.Ui;

/// <summary>Knows which cell of a long list shows which data.</summary>
public interface IScrollDataTransformer
{
    ScrollPoolDriver? ScrollPoolDriver { get; }

    /// <summary>Cells, headers and separators together.</summary>
    int RenderedListLength { get; }

    /// <param name="dataIndex">Of the entry, or of the section.</param>
    /// <param name="itemIndex">In the section; -1 means its first cell.</param>
    /// <returns>-1 when there is none.</returns>
    int GetConcreteItemIndex(int dataIndex, int itemIndex);
}
