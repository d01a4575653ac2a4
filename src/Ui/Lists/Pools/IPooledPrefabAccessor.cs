using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A pool of a single template.</summary>
public interface IPooledPrefabAccessor
{
    SceneObject? GetPooledPrefab();
}
