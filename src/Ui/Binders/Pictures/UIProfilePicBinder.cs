using Lexaloo.App;
using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Shows a player's picture. While it is on its way for longer than a moment, or without one, it is the first letter of the
/// name.
/// </summary>
public sealed class UIProfilePicBinder : UIBinderBase
{
    /// <summary>The picture comes onto it.</summary>
    private static readonly Color Empty = new(0xE3, 0xEF, 0xFB);

    /// <summary>To ask for, before the device's own scale.</summary>
    private const int Size = 100;

    private readonly AssetLoadHandler<Texture> _picture;
    private UserModel? _user;

    public UIProfilePicBinder() => _picture = new(Show, _ => ShowLetter(), ShowLetter);

    [Set, RequireField]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public Label? FallbackLetterText { get; set; }

    [Set]
    public Color FallbackBackgroundColor { get; set; } = new(0xF8, 0xB5, 0x3C);

    /// <summary>None for whoever has no picture.</summary>
    public static DirectUriRef<Texture>? PictureOf(UserModel user) =>
        user.GetImageUrl(Size) is { } address ? new(address, TextureAssetType.SocialPicture) : null;

    private RawPicture Target => Object.Get<RawPicture>()!;

    protected override void OnBind()
    {
        _user = GetPropertyValue<object>(BindProperty) as UserModel;
        if (_user?.IsInGroup(UserGroup.BlockedUser) == true)
            _user = null;
        if (_user is null || PictureOf(_user) is not { } picture)
        {
            _picture.Release();
            ShowLetter();
            return;
        }
        if (_picture.AssetId != picture.Path)
            ShowEmpty();
        _picture.LoadAsync(picture);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        _picture.Release();
    }

    private void Show(Texture picture)
    {
        (Target.Texture, Target.Color) = (picture, Color.White);
        FallbackLetterText?.Enabled = false;
    }

    private void ShowEmpty()
    {
        (Target.Texture, Target.Color) = (null, Empty);
        FallbackLetterText?.Enabled = false;
    }

    private void ShowLetter()
    {
        (Target.Texture, Target.Color) = (null, FallbackBackgroundColor);
        FallbackLetterText?.Text = _user?.FirstInitial.ToUpperInvariant() ?? "?";
        FallbackLetterText?.Enabled = true;
    }
}
