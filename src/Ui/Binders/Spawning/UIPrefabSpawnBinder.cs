using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UIPrefabSpawnBinder : UIPrefabSpawnBinderBase
{
    /// <summary>The instance and all below it lie on the layer of the object that it is put below.</summary>
    [Set]
    public bool InheritLayer { get; set; }

    /// <summary>Cameras in the instance show that layer too.</summary>
    [Set, ShowWhenSibling(nameof(InheritLayer))]
    public bool ShouldChangeCullingMask { get; set; }

    protected override void ApplyPostSpawnModifications(SceneObject anchor)
    {
        if (InheritLayer)
            GameHelper.SetLayerRecursively(SpawnedInstance!, anchor.Layer, ShouldChangeCullingMask);
    }
}
