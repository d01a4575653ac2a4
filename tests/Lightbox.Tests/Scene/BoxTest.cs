using System.Numerics;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class BoxTest : StageTest
{
    private readonly SceneObject _parent;

    public BoxTest()
    {
        _parent = new SceneObject("parent");
        _parent.Box!.SizeDelta = new(200, 100);
    }

    [Fact]
    public void Anchors_pivot_and_offsets_give_size_and_place()
    {
        var box = new SceneObject("box", _parent).Box!;
        box.AnchorMin = new(0, 1);
        box.AnchorMax = new(1, 1);
        box.Pivot = new(0.5f, 1);
        box.OffsetMin = new(10, -30);
        box.OffsetMax = new(-20, -5);

        Assert.Equal(new Area(-85, -25, 170, 25), box.Area);
        Assert.Equal(new(-5, 45, 0), box.LocalPosition);

        _parent.Box!.SetSize(0, 300);
        Assert.Equal(270, box.Area.Width);
        Assert.Equal((new Vector2(10, -30), new Vector2(-20, -5)), (box.OffsetMin, box.OffsetMax));
    }

    [Theory]
    [InlineData(Edge.Left, -90, -50)]
    [InlineData(Edge.Right, 60, -50)]
    [InlineData(Edge.Top, -50, 10)]
    [InlineData(Edge.Bottom, -50, -40)]
    public void Docking_places_it_inside_an_edge(Edge edge, float x, float y)
    {
        var box = new SceneObject("box", _parent).Box!;
        box.Dock(edge, inset: 10, size: 30);

        Span<Vector3> corners = stackalloc Vector3[4];
        box.Corners(corners);
        Assert.Equal(new(x, y, 0), corners[0]);
        Assert.Equal(30, edge is Edge.Left or Edge.Right ? box.Area.Width : box.Area.Height);
    }

    [Fact]
    public void World_values_follow_everything_above()
    {
        var child = new SceneObject("child", _parent).Place;
        child.LocalPosition = new(10, 0, -100);
        Assert.Equal(new(10, 0, -100), child.Position);

        _parent.Place.LocalEuler = new(0, 0, 90);
        _parent.Place.LocalScale = new(2);
        _parent.Place.Position = new(5, 5, 0);

        AssertNear(new(5, 25, -200), child.Position);
        AssertNear(new(0, 0, 90), child.Euler);
        AssertNear(new(10, 0, -100), _parent.Place.ToLocal(child.Position));

        child.Position = new(5, 5, 0);
        AssertNear(Vector3.Zero, child.LocalPosition);
        child.Object.MoveTo(null, keepWorld: true);
        AssertNear(new(5, 5, 0), child.Position);
        AssertNear(new(2), child.LocalScale);
        AssertNear(new(2), child.Scale);
    }

    [Theory]
    [InlineData(0, 0, 270)]
    [InlineData(10, 20, 30)]
    [InlineData(330, 170, 0)]
    [InlineData(90, 40, 0)]
    public void Angles_are_read_as_they_were_set(float x, float y, float z)
    {
        _parent.Place.LocalEuler = new(x, y, z);
        AssertNear(new(x, y, z), _parent.Place.LocalEuler, tolerance: 0.1f);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"{actual} instead of {expected}");
}
