namespace Lightbox;

/// <summary>For a stage without a window.</summary>
internal sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
