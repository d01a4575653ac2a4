using System.Numerics;
using Lexaloo.Tests.Drawing;
using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class FaultTest : DrawingTest
{
    [Theory]
    [InlineData(typeof(BadGraphic))]
    [InlineData(typeof(BadRaycaster))]
    [InlineData(typeof(BadMeasure))]
    [InlineData(typeof(BadHandler))]
    [InlineData(typeof(BadShape))]
    [InlineData(typeof(BadFilter))]
    public void Whatever_throws_in_a_frame_is_logged_and_the_rest_is_drawn(Type kind)
    {
        var item = Show(50, 50, 20, 20, Color.White);
        item.Parent!.Add<CanvasRaycaster>();
        item.Add<Row>();
        item.Add<SizeFitter>().Vertical = Fit.Preferred;
        new SceneObject("bad", item).Add(kind);
        Show(10, 10, 20, 20, new(255, 0, 0));
        Frame();
        Stage.Pointers.Add(new(PointerAction.Press, new(55, 55)));

        Draw();

        Assert.Equal(new(255, 0, 0), At(15, 15));
        var errors = TakeErrors();
        Assert.NotEmpty(errors);
        Assert.All(errors, error => Assert.Matches($"on purpose .*/bad, {kind.Name}", error));
    }

    private static Exception Fault => new InvalidOperationException("on purpose");

    private sealed class BadGraphic : Graphic
    {
        protected override void Build(MeshBuilder mesh) => throw Fault;
    }

    private sealed class BadRaycaster : CanvasRaycaster
    {
        public override void Raycast(PointerEvent eventData, List<Hit> resultAppendList) => throw Fault;
    }

    private sealed class BadMeasure : LayoutElement
    {
        public override Measure Measure(int axis) => throw Fault;
    }

    private sealed class BadShape : EmptyGraphic
    {
        public override bool IsHit(Vector2 screen, Camera? camera) => throw Fault;
    }

    private sealed class BadFilter : EmptyGraphic, IHitFilter
    {
        public bool IsRaycastLocationValid(Vector2 screenPoint, Camera? eventCamera) => throw Fault;
    }

    private sealed class BadHandler : EmptyGraphic, IPointerDown
    {
        public void OnPointerDown(PointerEvent e) => throw Fault;
    }

    private class EmptyGraphic : Graphic
    {
        protected override void Build(MeshBuilder mesh) { }
    }
}
