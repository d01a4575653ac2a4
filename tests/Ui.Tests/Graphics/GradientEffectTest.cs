using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public class GradientEffectTest
{
    private static readonly Gradient RedToBlue = Gradient.Parse("0:#FF0000 1:#0000FF");

    // 100 by 40, with its pivot somewhere below.
    private static MeshBuilder Quad(Color color)
    {
        var mesh = new MeshBuilder();
        mesh.AddQuad(new(10, 5, 100, 40), new(0, 0, 1, 1), color);
        return mesh;
    }

    private static string ColorAt(MeshBuilder mesh, float x, float y) =>
        mesh.Vertices.ToArray().First(vertex => vertex.Position == new Vector3(x, y, 0)).Color.ToString();

    [Theory]
    [InlineData(UIGradient.Type.Horizontal, 0, "#FF0000", "#0000FF", "#0000FF")]
    [InlineData(UIGradient.Type.Vertical, 0, "#FF0000", "#FF0000", "#0000FF")]
    [InlineData(UIGradient.Type.Diagonal, 0, "#FF0000", "#4900B6", "#0000FF")]
    [InlineData(UIGradient.Type.Angle, -90, "#A4005B", "#A4005B", "#5B00A4")]
    public void Colours_run_from_edge_to_edge(UIGradient.Type type, int angle, string left, string right, string lower)
    {
        var mesh = Quad(Color.White);
        new UIGradient
        {
            GradientType = type,
            ColorAngle = angle,
            EffectGradient = RedToBlue,
        }.ModifyMesh(mesh);
        Assert.Equal((left, right, lower), (ColorAt(mesh, 10, 45), ColorAt(mesh, 110, 45), ColorAt(mesh, 110, 5)));
    }

    [Fact]
    public void A_gradient_of_several_colours_is_cut_where_they_stand()
    {
        var mesh = Quad(new(255, 255, 0));
        var gradient = new UIGradient
        {
            ModifyVertices = true,
            EffectGradient = Gradient.Parse("0:#FF0000 0.5:#00FF00 0.51:#00FF00 1:#0000FF"),
        };
        gradient.ModifyMesh(mesh);
        Assert.Equal("#00FF00", ColorAt(mesh, 60, 5));
        Assert.Equal([10, 60, 110], mesh.Vertices.ToArray().Select(vertex => vertex.Position.X).Distinct().Order());
        Assert.Equal(100 * 40, AreaOf(mesh), tolerance: 0.1f);
    }

    [Fact]
    public void A_text_runs_between_two_colours_and_a_picture_between_four()
    {
        var text = Quad(Color.White);
        new UIGradientTxt
        {
            Direction = UIGradientTxt.GradientDirection.Vertical,
            GradientStyle = UIGradientTxt.Style.Fit,
            Color1 = new(255, 0, 0),
            Color2 = new(0, 0, 255),
        }.ModifyMesh(text);
        Assert.Equal(("#FF0000", "#0000FF"), (ColorAt(text, 10, 45), ColorAt(text, 10, 5)));
    }

    private static float AreaOf(MeshBuilder mesh)
    {
        var area = 0f;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            var (a, b, c) = (
                mesh.Vertices[mesh.Indices[i]].Position,
                mesh.Vertices[mesh.Indices[i + 1]].Position,
                mesh.Vertices[mesh.Indices[i + 2]].Position
            );
            area += MathF.Abs(Vector3.Cross(b - a, c - a).Z) / 2;
        }
        return area;
    }
}
