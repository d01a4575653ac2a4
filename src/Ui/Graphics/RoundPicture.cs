/*
 * Rebuilds a four-cornered mesh as a fan of 48 slices around a centre, with a ring about it whose
 * alpha falls to 0. ModifyMesh reads two opposite corners before it clears the mesh, and At places
 * each new vertex between them, position and texture alike. Other meshes stay as they are.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Cuts the picture beside it into a disc with a soft rim.</summary>
public sealed class RoundPicture : MeshEffect
{
    private const int Corners = 48;
    private const float Rim = 0.6f;

    public override void ModifyMesh(MeshBuilder mesh)
    {
        if (mesh.VertexCount != 4)
            return;
        var (low, high) = (mesh.Vertices[0], mesh.Vertices[2]);
        mesh.Clear();
        mesh.AddVertex(At(Vector2.Zero));
        var radius = (high.Position.X - low.Position.X) / 2;
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
            // Keeps the ring Rim wide whatever the size: at a radius of 30 the inner corners lie
            // at 0.98.
            mesh.AddVertex(At(new Vector2(cos, sin) * (1 - Rim / radius)));
            var rim = At(new(cos, sin));
            rim.Color = rim.Color with { A = 0 };
            mesh.AddVertex(rim);
        }
        for (var i = 0; i < Corners; i++)
        {
            // The centre is vertex 0, and slice i has 1 + 2i inside and 2 + 2i outside. The last
            // slice, 47, joins 95 to 1.
            var (inner, next) = (1 + 2 * i, 1 + 2 * ((i + 1) % Corners));
            mesh.AddTriangle(0, next, inner);
            mesh.AddTriangle(inner, next, inner + 1);
            mesh.AddTriangle(next, next + 1, inner + 1);
        }

        MeshVertex At(Vector2 place)
        {
            var share = (place + Vector2.One) / 2;
            return new(
                low.Position + (high.Position - low.Position) * new Vector3(share, 0),
                low.Color,
                low.Uv + (high.Uv - low.Uv) * share
            );
        }
    }
}
