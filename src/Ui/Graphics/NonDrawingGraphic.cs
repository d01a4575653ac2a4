using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Takes touches in its box and shows nothing.</summary>
public sealed class NonDrawingGraphic : Graphic
{
    public override void MarkShape() { }

    public override void MarkMaterial() { }

    protected override void Build(MeshBuilder mesh) { }
}
