/*
 * Reads a layer number from the bound property at each bind and sets it on the object alone or,
 * with ApplyRecursively, through GameHelper on everything below it as well.
 */
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Decides which cameras show its object.</summary>
public sealed class GameObjectLayerBinder : UIBinderBase
{
    [Set, Gives(typeof(int))]
    public PropertyIndexPair LayerProperty { get; set; }

    /// <summary>And all that lies below.</summary>
    [Set]
    public bool ApplyRecursively { get; set; }

    protected override void OnBind()
    {
        var layer = GetPropertyValue<int>(LayerProperty);
        if (ApplyRecursively)
            GameHelper.SetLayerRecursively(Object, layer);
        else
            Object.Layer = layer;
    }
}
