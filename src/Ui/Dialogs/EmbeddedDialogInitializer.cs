using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Changes a dialog that opens as a part of another screen.</summary>
public sealed class EmbeddedDialogInitializer : Component
{
    [Set]
    public Signal MakeEmbedded { get; set; } = new();
}
