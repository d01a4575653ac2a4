using Lexaloo.Common.Pools;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the cells of a list or grid, and takes them back.</summary>
public interface IObjectPoolHelper
{
    /// <param name="template">None where there is only one.</param>
    /// <returns>None, after a line in the log, without a template.</returns>
    PoolObject? GetObject(SceneObject? template);

    void SetParent(SceneObject? parent);

    void Clear();
}
