using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Puts sprites on a picture, and loads them first where it must. What shows meanwhile, or when there is none, is a
/// setting.
/// </summary>
public abstract class UIImageBinderBase : UIBinderBase
{
    // What is shown stays loaded until the next one is there.
    private AssetLoadHandler<Sprite> _current;
    private AssetLoadHandler<Sprite> _former;
    private bool _showsDefault;

    protected UIImageBinderBase() => (_current, _former) = (NewHandler(), NewHandler());

    /// <summary>A colour for the picture.</summary>
    [Set, BindableProperty]
    public string BindColorTint { get; set; } = "";

    /// <summary>Its width and height.</summary>
    [Set, BindableProperty]
    public string SizeProperty { get; set; } = "";

    /// <summary>While the sprite is being loaded. Its default shows only when that takes longer than a moment.</summary>
    [Set]
    public FallbackBehavior LoadingBehavior { get; set; } = FallbackBehavior.DisableTarget;

    /// <summary>When there is none.</summary>
    [Set]
    public FallbackBehavior FallbackBehavior { get; set; } = FallbackBehavior.SetDefault;

    /// <summary>The part to show of a drawing with several.</summary>
    [Set]
    public string SubAssetName { get; set; } = "";

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public Picture? Target { get; set; }

    /// <summary>Shows only with the picture.</summary>
    [Set]
    public Picture? Shadow { get; set; }

    /// <summary>Turns in the picture's place when it takes longer than a moment.</summary>
    [Set]
    public SceneObject? Wheel { get; set; }

    /// <summary>Without one, what the picture showed at first.</summary>
    [Set]
    public Sprite? DefaultSprite { get; set; }

    protected override void OnCreated()
    {
        Target ??= Object.Get<Picture>();
        DefaultSprite ??= Target?.Sprite;
        base.OnCreated();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Release();
    }

    protected override void OnBind()
    {
        BindSprite();
        if (Target.OrNull() is not { } target)
            return;
        if (BindColorTint != "" && GetPropertyValue<object>(BindColorTint) is Color color)
            target.Color = color;
        if (SizeProperty == "" || target.Box is not { } box)
            return;
        box.AnchorMax = box.AnchorMin;
        box.SizeDelta = GetPropertyValue<Vector2>(SizeProperty);
    }

    protected abstract void BindSprite();

    protected virtual void SetSprite(Sprite? sprite)
    {
        if (Target.OrNull() is not { } target)
            return;
        target.Sprite = sprite;
        SetVisible(sprite is not null);
    }

    /// <summary>Shows a sprite that somebody else keeps.</summary>
    protected void ShowAtOnce(Sprite sprite)
    {
        Show(sprite);
        Release();
    }

    /// <summary>There is nothing to show.</summary>
    protected void SetDefaultSprite()
    {
        // What is still on its way must not show either.
        if (!_current.IsLoaded)
            _current.Release();
        ShowFallback();
    }

    protected void StartAsyncLoad(IAssetRef<Sprite>? assetRef)
    {
        if (assetRef.IsNullOrEmpty())
        {
            Log<UIImageBinderBase>.Error(
                "Null or invalid asset ref {0} on gameObject={1}",
                assetRef?.DebugName,
                TraceSource
            );
            SetDefaultSprite();
            return;
        }
        Load(assetRef.Path, handler => handler.LoadAsync(assetRef));
    }

    /// <param name="parent">A drawing or texture with several parts.</param>
    protected void StartSubAssetLoad(IAssetRef parent)
    {
        if (SubAssetName != "")
        {
            StartAsyncLoad(new SubAssetRef<Sprite>(parent, SubAssetName));
            return;
        }
        Log<UIImageBinderBase>.Error("Missing subAssetName on gameObject={0}", TraceSource);
        SetDefaultSprite();
    }

    protected void Load(string? assetId, Action<AssetLoadHandler<Sprite>> load)
    {
        if (_current.AssetId != assetId)
        {
            if (_current.IsLoaded)
                (_current, _former) = (_former, _current);
            // The default that stands there already may stay.
            if (
                LoadingBehavior == FallbackBehavior.DisableTarget
                || LoadingBehavior == FallbackBehavior.SetDefault && !_showsDefault
            )
                SetVisible(false);
        }
        Wheel?.Active = false;
        load(_current);
    }

    private void SetVisible(bool isVisible)
    {
        Target.OrNull()?.Enabled = isVisible;
        Shadow.OrNull()?.Enabled = isVisible;
    }

    private AssetLoadHandler<Sprite> NewHandler() => new(HearLoaded, HearFailure, HearLate);

    private void HearLate()
    {
        Wheel?.Active = true;
        if (LoadingBehavior == FallbackBehavior.SetDefault)
            ShowFallback();
    }

    private void ShowFallback()
    {
        Wheel?.Active = false;
        _showsDefault = FallbackBehavior == FallbackBehavior.SetDefault;
        if (FallbackBehavior != FallbackBehavior.DoNotChange)
            SetSprite(FallbackBehavior == FallbackBehavior.SetDefault ? DefaultSprite : null);
    }

    private void Release()
    {
        _current.Release();
        _former.Release();
    }

    private void HearLoaded(Sprite sprite)
    {
        Show(sprite);
        _former.Release();
    }

    private void Show(Sprite sprite)
    {
        _showsDefault = false;
        Wheel?.Active = false;
        SetSprite(sprite);
    }

    private void HearFailure(Exception error)
    {
        // What comes over the network may be missing, and has been told of.
        if (error is not OperationCanceledException)
            Log<UIImageBinderBase>.Error(
                error,
                "Failed to load asset {0}, setting default state on gameObject={1}. Error= {2}",
                _current.AssetId,
                TraceSource,
                error.Message
            );
        ShowFallback();
    }
}
