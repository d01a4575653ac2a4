using Lightbox;

namespace Lexaloo.Ui;

public interface IScrollPoolCellInitDelegate
{
    /// <summary>Fills a cell that is about to show the entry.</summary>
    void SetCellData(SceneObject cell, int index);

    object? GetCellData(int index);

    /// <summary>What the cell stands for. While that is in the list, it keeps its cell.</summary>
    object? GetCellEntry(int index);

    /// <summary>Where the data of the entry stand in their source.</summary>
    int GetCellDataOriginalIndex(int index);

    ViewModelBase? GetHostViewModel();
}
