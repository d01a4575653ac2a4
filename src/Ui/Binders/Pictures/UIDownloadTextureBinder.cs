using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the texture that a property names by its address, here or on the network.</summary>
public class UIDownloadTextureBinder : UIBinderBase
{
    private AssetLoadHandler<Texture>? _loadHandler;

    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public RawPicture? Target { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<RawPicture>();
        if (Target is null || GetTextureName(GetPropertyValue<object>(BindProperty)) is not { Length: > 0 } name)
            return;
        _loadHandler ??= new(OnDownloadComplete, HearFailure);
        if (Uri.TryCreate(name, UriKind.Absolute, out var uri))
            _loadHandler.LoadAsync(new DirectUriRef<Texture>(uri, default));
        else
            _loadHandler.LoadAsync(name);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _loadHandler?.Release();
    }

    protected virtual string? GetTextureName(object? value) => value as string;

    private void OnDownloadComplete(Texture texture) => Target.OrNull()?.Texture = texture;

    private void HearFailure(Exception error) =>
        Log<UIDownloadTextureBinder>.Error(error, "{0} can't show {1}", TraceSource, _loadHandler?.AssetId);
}
