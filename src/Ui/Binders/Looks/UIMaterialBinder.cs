/*
 * Loads the material whose address is bound and puts it on the picture when the load handler
 * reports it. One handler serves all binds; an empty address releases it and clears the material,
 * and destruction releases it too.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Draws a picture with the material that a property names by its address.</summary>
public sealed class UIMaterialBinder : UIBinderBase
{
    private AssetLoadHandler<Material>? _loadHandler;

    [Set, RequireField, Gives(typeof(string))]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public Picture? Target { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<Picture>();
        // Made at the first bind, so OnDestroyed has to allow for there being none.
        _loadHandler ??= new(SetMaterial, HearFailure);
        if (GetPropertyValue<string>(BindProperty) is { Length: > 0 } address)
        {
            _loadHandler.LoadAsync(address);
            return;
        }
        _loadHandler.Release();
        SetMaterial(null);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _loadHandler?.Release();
    }

    private void SetMaterial(Material? material) => Target.OrNull()?.Material = material;

    /// <summary>
    /// Only logs: the picture's material is not touched here.
    /// </summary>
    private void HearFailure(Exception error) =>
        Log<UIMaterialBinder>.Error(error, "Failed to load material {0}", _loadHandler?.AssetId);
}
