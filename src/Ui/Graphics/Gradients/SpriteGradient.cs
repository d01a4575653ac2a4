using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives the corners of a whole picture a colour each, in place of its own.</summary>
public sealed class SpriteGradient : MeshEffect
{
    [Set]
    public Color LowerLeft
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color UpperLeft
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color UpperRight
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    [Set]
    public Color LowerRight
    {
        get;
        set => Change(ref field, value);
    } = Color.White;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (mesh.VertexCount == 0 || Graphic is not Picture { Shape: PictureShape.Simple or PictureShape.Sliced })
            return;
        // The last vertex but one is the upper right corner of the last rectangle.
        var lower = mesh.Vertices[0].Position;
        var size = mesh.Vertices[^2].Position - lower;
        foreach (ref var vertex in mesh.Vertices)
        {
            var at = vertex.Position - lower;
            vertex.Color = FourWayColorLerp(size.X == 0 ? 0 : at.X / size.X, size.Y == 0 ? 0 : at.Y / size.Y);
        }
    }

    private Color FourWayColorLerp(float x, float y) =>
        Color.Lerp(Color.Lerp(LowerLeft, UpperLeft, y), Color.Lerp(LowerRight, UpperRight, y), x);
}
