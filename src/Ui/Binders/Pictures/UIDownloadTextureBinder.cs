using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows the texture that a property names by its address, here or on the network.</summary>
public class UIDownloadTextureBinder : UIBinderBase
{
    private AssetLoadHandler<Texture>? _loadHandler;
    private string? _shown;

    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public RawPicture? Target { get; set; }

    protected override void OnBind()
    {
        Target ??= Object.Get<RawPicture>();
        if (Target is null)
            return;
        var name = GetTextureName(GetPropertyValue<object>(BindProperty));
        if (name == _shown)
            return;
        // A cell may have shown another entry's until now.
        (_shown, Target.Texture) = (name, null);
        if (string.IsNullOrEmpty(name))
        {
            _loadHandler?.Release();
            return;
        }
        _loadHandler ??= new(OnDownloadComplete, HearFailure);
        if (Uri.TryCreate(name, UriKind.Absolute, out var uri))
            _loadHandler.LoadAsync(new DirectUriRef<Texture>(uri, TextureAssetType.Marketing));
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

    private void HearFailure(Exception error)
    {
        _shown = null;
        // What comes over the network may be missing, and has been told of.
        if (error is not OperationCanceledException)
            Log<UIDownloadTextureBinder>.Error(error, "{0} can't show {1}", TraceSource, _loadHandler?.AssetId);
    }
}
