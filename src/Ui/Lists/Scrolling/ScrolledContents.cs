using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a layout make a list as long as its contents where it has the room. Where it hasn't, the list scrolls.</summary>
public sealed class ScrolledContents : LayoutGroup
{
    [Set, RequireField]
    public Box? Contents { get; set; }

    public override Measure Measure(int axis) => axis == 1 ? new(0, Contents?.Area.Height, null) : default;

    /// <summary>The list moves its contents itself.</summary>
    protected override void Arrange(int axis, List<SceneObject> children) { }
}
