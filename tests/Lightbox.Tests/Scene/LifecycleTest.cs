using Lightbox;

namespace Lexaloo.Tests.Scenes;

public class LifecycleTest : StageTest
{
    public LifecycleTest() => Diary.Pages.Clear();

    [Fact]
    public void Cloning_creates_and_enables_each_component_in_tree_order_before_it_returns()
    {
        var template = Template("a");
        template.Add<Diary>().Label = "1";
        template.Add<Diary>().Label = "2";
        new SceneObject("b", template).Add<Diary>();
        new SceneObject("c", template) { Active = false }.Add<Diary>();
        new SceneObject("d", template).Add<Diary>().Enabled = false;

        template.Clone(null);

        Assert.Equal("a1.created a1.enabled a2.created a2.enabled b.created b.enabled d.created", Diary.TakePages());
    }

    [Fact]
    public void A_new_instance_starts_and_shows_with_the_next_frame_and_steps_from_then_on()
    {
        var template = Template("a");
        template.Add<Diary>();
        new SceneObject("b", template).Add<Diary>();

        var copy = template.Clone(null);
        Assert.False(copy.IsShown);
        Diary.TakePages();
        Frame();

        Assert.Equal("a.started b.started a.step b.step", Diary.TakePages());
        Assert.True(copy.IsShown);
    }

    [Fact]
    public void What_a_starting_component_instantiates_starts_in_the_same_frame()
    {
        var cell = Template("cell");
        cell.Add<Diary>();
        var list = new SceneObject("list");
        list.Add<Diary>().During = callback =>
        {
            if (callback == "started")
                cell.Clone(list);
        };
        Diary.TakePages();

        Frame();

        Assert.Equal("list.started cell.created cell.enabled cell.started list.step cell.step", Diary.TakePages());
        Assert.True(list.Children[0].IsShown);
    }

    [Fact]
    public void A_list_that_is_refilled_during_a_frame_shows_in_it()
    {
        var cell = Template("cell");
        cell.Add<Diary>();
        var list = new SceneObject("list");
        list.Add<Diary>().During = callback =>
        {
            if (callback != "step")
                return;
            foreach (var old in list.Children.ToArray())
                old.Destroy();
            cell.Clone(list);
        };
        for (var i = 0; i < 3; i++)
        {
            Frame();
            Assert.True(Assert.Single(list.Children).IsShown);
            Assert.EndsWith("cell.created cell.enabled cell.started", Diary.TakePages());
        }
    }

    [Fact]
    public void A_part_that_slept_starts_in_the_frame_in_which_it_is_switched_on()
    {
        var part = new SceneObject("part") { Active = false };
        part.Add<Diary>();
        Frame(2);
        Assert.Empty(Diary.Pages);

        var parent = new SceneObject("parent");
        parent.Add<Diary>().During = callback => part.Active |= callback == "step";
        Diary.TakePages();
        Frame();

        Assert.Equal("parent.started parent.step part.created part.enabled part.started", Diary.TakePages());
        Assert.True(part.IsShown);
    }

    [Fact]
    public void Adding_a_component_to_a_visible_object_hides_nothing()
    {
        var shown = new SceneObject("shown");
        Frame();
        shown.Add<Diary>();
        Assert.True(shown.IsShown);
        Assert.Equal("shown.created shown.enabled", Diary.TakePages());
    }

    [Fact]
    public void Destroying_takes_effect_at_once_and_children_go_first()
    {
        var parent = new SceneObject("a");
        var component = parent.Add<Diary>();
        var child = new SceneObject("b", parent);
        child.Add<Diary>();
        Diary.TakePages();

        parent.Destroy();

        Assert.Equal("b.disabled a.disabled b.destroyed a.destroyed", Diary.TakePages());
        Assert.False(parent.IsAlive());
        Assert.False(child.IsAlive());
        Assert.Null(component.OrNull());
        Assert.Empty(Stage.Roots);
    }

    [Theory]
    [InlineData("created")]
    [InlineData("enabled")]
    [InlineData("started")]
    [InlineData("step")]
    [InlineData("disabled")]
    [InlineData("destroyed")]
    public void An_object_may_destroy_itself_in_any_callback(string at)
    {
        var template = Template("a");
        template.Add<SelfDestroyer>().At = at;
        template.Add<Diary>();

        var copy = template.Clone(null);
        Frame();
        copy.Active = false;
        copy.Destroy();
        Frame();

        Assert.False(copy.IsAlive());
        Assert.Empty(Stage.Roots);
        var pages = Diary.TakePages().Split(' ');
        Assert.Equal(pages.Distinct().Count(), pages.Length);
    }

    [Fact]
    public void A_component_may_destroy_its_neighbours_as_it_ends()
    {
        var item = new SceneObject("a");
        Diary[] others = [item.Add<Diary>(), item.Add<Diary>()];
        item.Add<Diary>().During = callback =>
        {
            if (callback == "destroyed")
                Array.ForEach(others, static other => other.Destroy());
        };

        item.Destroy();

        Assert.False(item.IsAlive());
        Assert.Empty(Stage.Roots);
    }

    [Fact]
    public void What_is_switched_on_again_while_it_goes_off_runs_on()
    {
        var item = new SceneObject("a");
        item.Add<Diary>();
        item.Add<Diary>().During = callback => item.Active |= callback == "disabled";
        Frame();

        item.Active = false;
        Diary.TakePages();
        Frame();

        Assert.Equal("a.step a.step", Diary.TakePages());
    }

    [Fact]
    public void What_is_being_destroyed_does_not_come_on_again()
    {
        var component = new SceneObject("a").Add<Diary>();
        Frame();
        component.During = callback =>
        {
            if (callback == "disabled")
                (component.Enabled, component.Enabled) = (false, true);
        };
        Diary.TakePages();

        component.Destroy();
        Frame();

        Assert.Equal("a.disabled a.destroyed", Diary.TakePages());
    }

    [Fact]
    public void Members_of_the_destroyed_give_their_last_value_and_do_nothing()
    {
        var item = new SceneObject("a");
        var component = item.Add<Diary>();
        var other = new SceneObject("other");
        item.Place.LocalPosition = new(1, 2, 3);
        item.Destroy();
        Diary.TakePages();

        item.Name = "b";
        item.Active = false;
        item.Place.LocalPosition = default;
        item.MoveTo(other);
        item.Destroy();
        component.Enabled = false;
        component.Destroy();

        Assert.Equal(("a", true, new(1, 2, 3)), (component.Name, item.Active, item.Place.LocalPosition));
        Assert.Null(item.Get<Diary>());
        Assert.Empty(other.Children);
        Assert.True(component.StartRoutine(Array.Empty<object>().GetEnumerator()).IsOver);
        Assert.Empty(Diary.Pages);
    }

    [Fact]
    public void Bringing_to_the_top_what_lies_there_already_changes_nothing()
    {
        var parent = new SceneObject("parent");
        SceneObject[] children = [new("a", parent), new("b", parent), new("c", parent)];
        children[0].Order = int.MaxValue;
        Assert.Equal([children[1], children[2], children[0]], parent.Children);

        var changes = Stage.Changes;
        children[0].Order = int.MaxValue;
        Assert.Equal(changes, Stage.Changes);
    }

    [Fact]
    public void What_is_put_below_the_destroyed_shares_its_end()
    {
        var dead = new SceneObject("dead");
        dead.Destroy();
        var moved = new SceneObject("moved");
        moved.MoveTo(dead);

        Assert.False(moved.IsAlive());
        Assert.False(new SceneObject("new", dead).IsAlive());
        Assert.False(Template("template").Clone(dead).IsAlive());
        Assert.False(dead.Add<Diary>().IsAlive());
        Assert.Empty(Stage.Roots);
    }

    [Fact]
    public void Deactivating_stops_routines_and_disabling_does_not()
    {
        var item = new SceneObject("a");
        var component = item.Add<Diary>();
        var steps = 0;
        System.Collections.IEnumerator Count()
        {
            while (true)
            {
                steps++;
                yield return Wait.Frame;
            }
        }
        var routine = component.StartRoutine(Count());

        component.Enabled = false;
        Frame(2);
        Assert.Equal(3, steps);

        item.Active = false;
        Frame(2);
        Assert.Equal(3, steps);
        Assert.True(routine.IsOver);
    }

    [Fact]
    public void A_routine_that_ends_with_its_component_starts_no_other()
    {
        var component = new SceneObject("a").Add<Diary>();
        System.Collections.IEnumerator Renew()
        {
            try
            {
                yield return Wait.Frame;
            }
            finally
            {
                component.StartRoutine(Renew());
            }
        }
        component.StartRoutine(Renew());

        component.Destroy();

        Frame();
        Assert.True(Stage.Routines.IsEmpty);
    }

    [Fact]
    public void A_callback_that_throws_is_logged_with_its_path_and_the_frame_goes_on()
    {
        var parent = new SceneObject("a");
        new SceneObject("b", parent).Add<Diary>().During = callback =>
        {
            if (callback == "step")
                throw new FormatException("Bad.");
        };
        new SceneObject("c").Add<Diary>();
        Diary.TakePages();

        Frame();

        Assert.Equal("b.started c.started b.step c.step", Diary.TakePages());
        Assert.Equal(["FormatException: Bad. (a/b, Diary)"], TakeErrors());
    }

    private static SceneObject Template(string name) => new(name, stage: null, box: true);

    private sealed class SelfDestroyer : Component, IStep
    {
        [Set]
        public string At = "";

        public void Step() => DestroyAt("step");

        protected override void OnCreated() => DestroyAt("created");

        protected override void OnEnabled() => DestroyAt("enabled");

        protected override void OnStarted() => DestroyAt("started");

        protected override void OnDisabled() => DestroyAt("disabled");

        protected override void OnDestroyed() => DestroyAt("destroyed");

        private void DestroyAt(string callback)
        {
            if (callback == At)
                Object.Destroy();
        }
    }
}
