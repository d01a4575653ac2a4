/*
 * Carries what a Dropdown fills into its caption and one entry; without a sprite, their picture is
 * disabled.
 */
namespace Lightbox;

public sealed class DropdownOption
{
    [Set]
    public string Text { get; set; } = "";

    [Set]
    public Sprite? Picture { get; set; }

    /// <summary>Of the picture.</summary>
    [Set]
    public Color Color { get; set; } = Color.White;
}
