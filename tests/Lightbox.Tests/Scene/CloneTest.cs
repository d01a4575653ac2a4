using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class CloneTest : StageTest
{
    [Fact]
    public void A_copy_has_the_settings_and_points_into_itself()
    {
        var outside = new SceneObject("outside");
        var original = new SceneObject("original");
        var child = new SceneObject("child", original) { Tag = "t", Layer = 5 };
        var from = original.Add<Settings>();
        from.Number = 7;
        from.Inside = child;
        from.Outside = outside;
        from.Boxes = [child.Box!, outside.Box!];
        from.Pairs = [new Pair { State = "on", Target = child.Place }];
        from.Unmarked = 3;
        child.Box!.AnchoredPosition = new(4, 5);

        var copy = original.Clone(null).Get<Settings>()!;
        var childCopy = copy.Object.Children[0];

        Assert.NotSame(child, childCopy);
        Assert.Equal(("t", 5, new(4, 5)), (childCopy.Tag, childCopy.Layer, childCopy.Box!.AnchoredPosition));
        Assert.Equal((7, 0), (copy.Number, copy.Unmarked));
        Assert.Same(childCopy, copy.Inside);
        Assert.Same(outside, copy.Outside);
        Assert.Equal([childCopy.Box!, outside.Box!], copy.Boxes);
        Assert.NotSame(from.Pairs[0], copy.Pairs[0]);
        Assert.Same(childCopy.Box, copy.Pairs[0].Target);
        Assert.Equal("on", copy.Pairs[0].State);
    }

    [Fact]
    public void A_copy_may_keep_where_it_is_in_the_world()
    {
        var original = new SceneObject("original");
        original.Place.Position = new(10, 20, 0);
        var parent = new SceneObject("parent");
        parent.Place.Position = new(1, 1, 0);
        parent.Place.LocalScale = new(2);

        Assert.Equal(new(21, 41, 0), original.Clone(parent).Place.Position);
        Assert.Equal(new(10, 20, 0), original.Clone(parent, keepWorld: true).Place.Position);
    }

    [Fact]
    public void A_copy_that_is_made_while_the_stage_closes_ends_at_once()
    {
        var original = new SceneObject("original");
        _ = new SceneObject("part", original) { Active = false };
        var last = new SceneObject("last");
        SceneObject? copy = null;
        last.Add<Diary>().During = callback => copy ??= callback == "destroyed" ? original.Clone(null) : null;
        Stage.Dispose();
        Assert.False(copy!.IsAlive());
        Assert.Empty(Stage.Roots);
    }

    private sealed class Settings : Component
    {
        [Set]
        private int _number;

        [Set]
        public SceneObject? Inside { get; set; }

        [Set]
        public SceneObject? Outside;

        [Set]
        public Box[] Boxes = [];

        [Set]
        public List<Pair> Pairs = [];

        public int Unmarked;

        public int Number
        {
            get => _number;
            set => _number = value;
        }
    }

    private sealed class Pair
    {
        [Set]
        public string State = "";

        [Set]
        public Placement? Target;
    }
}
