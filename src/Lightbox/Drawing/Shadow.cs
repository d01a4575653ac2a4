using System.Numerics;

namespace Lightbox;

/// <summary>Shows the graphic once more behind itself, in one colour.</summary>
public sealed class Shadow : MeshEffect
{
    /// <summary>Multiplies the graphic's own colours: for a dark shadow of a coloured picture take black.</summary>
    [Set]
    public Color Color
    {
        get;
        set => Change(ref field, value);
    } = Color.Black.WithAlpha(0.5f);

    [Set]
    public Vector2 Distance
    {
        get;
        set => Change(ref field, value);
    } = new(1, -1);

    public override void ModifyMesh(MeshBuilder mesh)
    {
        MeshVertex[] vertices = [.. mesh.Vertices];
        int[] indices = [.. mesh.Indices];
        mesh.Clear();
        foreach (var vertex in vertices)
        {
            var color = Color with { A = (byte)(Color.A * vertex.Color.A / 255) };
            mesh.AddVertex(new(vertex.Position + new Vector3(Distance, 0), color, vertex.Uv, vertex.Uv1));
        }
        foreach (var vertex in vertices)
            mesh.AddVertex(vertex);
        for (var first = 0; first <= vertices.Length; first += Math.Max(vertices.Length, 1))
        {
            for (var i = 0; i < indices.Length; i += 3)
                mesh.AddTriangle(first + indices[i], first + indices[i + 1], first + indices[i + 2]);
        }
    }
}
