/*
 * Draws one quad into a shared mesh for each listed object that is alive and has a box. Step marks
 * the shape each time, so the mesh follows boxes that move or grow without being told.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One area made of the boxes of several objects.</summary>
public sealed class MeshMaskUI : Graphic, IStep
{
    private static readonly Color Filled = new(0, 255, 0);

    [Set]
    public List<SceneObject> Masks { get; set; } = [];

    [Set]
    public Vector3 MaskOffset { get; set; }

    void IStep.Step() => MarkShape();

    protected override void Build(MeshBuilder mesh)
    {
        foreach (var mask in Masks)
        {
            if (mask.OrNull()?.Box is not { } box)
                continue;
            // A box of 100 by 50 at scale 2 gives a quad of 200 by 100; around a middle of (0, 0)
            // its corner lies at (-100, -50).
            var size = box.Area.Size * new Vector2(box.LocalScale.X, box.LocalScale.Y);
            var middle = box.LocalPosition + MaskOffset;
            mesh.AddQuad(new(new Vector2(middle.X, middle.Y) - size / 2, size), default, Filled);
        }
    }
}
