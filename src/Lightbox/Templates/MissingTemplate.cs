/*
 * Builds a placeholder object with a picture and the address in its name, under the parent or,
 * without one, as a box on no stage.
 */
namespace Lightbox.Templates;

/// <summary>Shows that there should be a part here.</summary>
internal static class MissingTemplate
{
    public static SceneObject AddTo(SceneObject? parent, string address)
    {
        var name = $"missing {address}";
        var item = parent is null ? new SceneObject(name, stage: null, box: true) : new SceneObject(name, parent);
        item.Add<Picture>().Sprite = MissingPicture.Sprite;
        return item;
    }
}
