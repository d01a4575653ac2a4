using Lightbox;

namespace Lexaloo.Ui;

public interface IScrollPoolMultiCellDelegate
{
    SceneObject? GetPrefabAtIndex(int index);

    /// <summary>How many cells are made in advance.</summary>
    IEnumerable<(SceneObject Prefab, int Size)> GetInitialPoolSizes();
}
