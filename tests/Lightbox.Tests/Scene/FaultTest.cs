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
        Assert.All(errors, error => Assert.Contains("on purpose", error));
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

    private sealed class BadHandler : Graphic, IPointerDown
    {
        protected override void Build(MeshBuilder mesh) { }

        public void OnPointerDown(PointerEvent e) => throw Fault;
    }
}
