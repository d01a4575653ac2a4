using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A letter of a word that is shown in tiles.</summary>
public sealed class TileLetter : ToggleableVisibility
{
    private float _letterShare;
    private Color? _usualColor;

    [Set, RequireField]
    public Picture? TileImage { get; set; }

    [Set, RequireField]
    public TextGraphic? LetterLabel { get; set; }

    /// <summary>Of a letter that is still to be found.</summary>
    [Set]
    public Sprite? GrayTileBackgroundSprite { get; set; }

    /// <summary>The look without a style of its own; what the picture shows at first where a template names none.</summary>
    [Set]
    public Sprite? DefaultTile { get; set; }

    public void SetLetter(string letter) => LetterLabel?.Text = RichText.Escape(letter.ToUpperInvariant());

    /// <param name="sprite">None for the game's own tiles.</param>
    /// <param name="letterColor">None for that of these.</param>
    public void SetTileImage(Sprite? sprite, Color? letterColor, bool isUsingDefaultBackground)
    {
        if (TileImage is not { } image)
            return;
        DefaultTile ??= image.Sprite;
        image.Sprite = isUsingDefaultBackground ? sprite ?? DefaultTile : GrayTileBackgroundSprite;
        if (LetterLabel is not { } letter)
            return;
        _usualColor ??= letter.Color;
        letter.Color = (isUsingDefaultBackground ? letterColor : null) ?? _usualColor.Value;
    }

    /// <param name="x">Where its middle stands beside the row's pivot.</param>
    public void Put(float x, float size)
    {
        if (_letterShare == 0)
            _letterShare = LetterLabel!.Size / Object.Box!.SizeDelta.Y;
        LetterLabel!.Size = size * _letterShare;
        Object.Box!.SizeDelta = new(size);
        Place.LocalPosition = Place.LocalPosition with { X = x };
    }
}
