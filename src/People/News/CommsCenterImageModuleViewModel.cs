/*
 * Looks up the picture that the module names, loads it, and fits both the image and its layout
 * height to the box's width. The page hears of it only after the sizing, so it opens with its
 * final height.
 */
namespace Lexaloo.People;

/// <summary>A picture, made smaller if the page is narrower.</summary>
public sealed class CommsCenterImageModuleViewModel : CommsCenterModuleViewModel<CommsImageModuleDataModel>
{
    private readonly AssetLoadHandler<Sprite> _loading;

    public CommsCenterImageModuleViewModel() => _loading = new(ShowPicture, _ => TellReadyWithout());

    [Set, RequireField]
    public Picture Image { get; set; } = null!;

    protected override void Show()
    {
        if (NewsPictures.Find(Module.Source) is { } picture)
            _loading.LoadAsync(picture);
        else
            TellReadyWithout();
    }

    protected override void OnDestroyed()
    {
        _loading.Release();
        base.OnDestroyed();
    }

    private void ShowPicture(Sprite sprite)
    {
        // At most 1, so that a small picture isn't enlarged. A box 300 wide and a sprite of 600 by
        // 400 give 0.5, hence 300 by 200.
        var scale = Math.Min(1, Box!.Area.Size.X / sprite.Size.X);
        (Image.Sprite, Image.Enabled) = (sprite, true);
        Image.Box!.SizeDelta = sprite.Size * scale;
        Object.Get<LayoutElement>()!.PreferredHeight = sprite.Size.Y * scale;
        TellReady();
    }

    private void TellReadyWithout()
    {
        // Without SkipPreload nothing is told, and the page goes on waiting for this part.
        if (Module.SkipPreload == true)
            TellReady();
    }
}
