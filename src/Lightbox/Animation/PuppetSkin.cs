namespace Lightbox;

/// <summary>What a puppet wears: a picture and a colour for each of its slots.</summary>
public sealed class PuppetSkin
{
    [Set]
    public string Name { get; set; } = "";

    [Set]
    public List<PuppetSlot> Slots { get; set; } = [];
}
