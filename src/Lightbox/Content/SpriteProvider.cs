/*
 * Wraps the texture loaded as the location's first dependency in a new sprite, answers before
 * Provide returns, and destroys that sprite when it is released.
 */
namespace Lightbox;

/// <summary>Shows whole textures as sprites.</summary>
internal sealed class SpriteProvider : IContentProvider
{
    public string Id => "sprite";

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(Sprite);

    public void Provide(ProvideRequest request) => request.Succeed(new Sprite((Texture)request.Dependencies[0]!));

    public void Release(ContentLocation location, object asset) => ((Sprite)asset).Destroy();
}
