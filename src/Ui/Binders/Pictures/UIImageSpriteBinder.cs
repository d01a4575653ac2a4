/*
 * Sorts the bound value by its type and hands it to the matching way of showing or loading in the
 * base class. Addresses and unknown types are logged and end in the default sprite, as does having
 * no value. The order of the cases matters, since several of them overlap.
 */
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows what a property names: a sprite, or a reference to one.</summary>
public class UIImageSpriteBinder : UIImageBinderBase
{
    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    protected override void BindSprite()
    {
        var name = BindProperty.PropertyName;
        switch (string.IsNullOrEmpty(name) ? null : GetPropertyValue<object>(BindProperty))
        {
            case Sprite sprite:
                // Needs no loading; this also releases what was loaded before.
                ShowAtOnce(sprite);
                break;
            case ContentLocation location:
                // The key as text is the id that Load compares with the current one, so binding
                // the same location again does not hide the picture.
                Load(location.Key.ToString(), handler => handler.LoadAsync(location));
                break;
            // With a SubAssetName even a reference to a sprite counts as the parent of a part.
            // Another kind of reference without that name also lands here, and StartSubAssetLoad
            // then logs it and shows the default.
            case IAssetRef { IsValid: true } parent when SubAssetName != "" || parent is not IAssetRef<Sprite>:
                StartSubAssetLoad(parent);
                break;
            case IAssetRef<Sprite> { IsValid: true } reference:
                StartAsyncLoad(reference);
                break;
            case Uri uri:
                RefuseAddress(uri);
                break;
            // Has to stand before the plain text case, which would otherwise try to load an
            // absolute address as an asset name.
            case string { Length: > 0 } text when Uri.TryCreate(text, UriKind.Absolute, out var uri):
                RefuseAddress(uri);
                break;
            case string { Length: > 0 } text:
                Log<UIImageSpriteBinder>.Error(
                    "Do not pass strings into UIImageSpriteBinder name={0} source={1}! Use an IAssetRef instead for property {2}",
                    text,
                    TraceSource,
                    name
                );
                // Plain text is logged as an error but still loaded.
                Load(text, handler => handler.LoadAsync(text));
                break;
            // Valid references were all caught above, so only invalid ones get here.
            case null or "" or IAssetRef:
                SetDefaultSprite();
                break;
            case var other:
                Log<UIImageSpriteBinder>.Error("Invalid Sprite type {0} bound to {1}", other.GetType(), TraceSource);
                SetDefaultSprite();
                break;
        }
    }

    private void RefuseAddress(Uri uri)
    {
        Log<UIImageSpriteBinder>.Error(
            "Do not pass URIs to UIImageSpriteBinder. uri={0} source={1} Use DirectUriRef instead for property {2}",
            uri.AbsolutePath,
            TraceSource,
            BindProperty.PropertyName
        );
        SetDefaultSprite();
    }
}
