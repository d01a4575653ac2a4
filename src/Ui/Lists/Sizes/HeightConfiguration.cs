using Lightbox;

namespace Lexaloo.Ui;

/// <summary>How high a cell is in one of its states.</summary>
public sealed class HeightConfiguration
{
    [Set]
    public string Type { get; set; } = "";

    [Set]
    public float Height { get; set; }
}
