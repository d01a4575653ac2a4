namespace Lightbox;

/// <summary>What a skin puts in one place of a puppet.</summary>
public sealed class PuppetSlot
{
    /// <summary>Leads to an object with a picture.</summary>
    [Set]
    public string Slot { get; set; } = "";

    [Set]
    public Sprite? Sprite { get; set; }

    [Set]
    public Color Color { get; set; } = Color.White;
}
