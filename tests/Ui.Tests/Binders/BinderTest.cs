/*
 * Checks what binders have in common: when they bind, which view model they take as host, how they
 * read properties and call functions, and what happens when something fails. Usually a test puts
 * ProbeBinder, which notes in Heard what reaches it, on a page with a SampleViewModel, then tells
 * a property or raises an event and compares the list. Initialize opens the way: before it, the
 * probe hears nothing.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class BinderTest : ViewTest
{
    /// <summary>
    /// One test inserts an attribute by replacing the word target, which therefore may occur just
    /// once here.
    /// </summary>
    private const string Probe = "<Template model='SampleViewModel'><ProbeBinder target='.'/></Template>";

    [Fact]
    public void It_binds_at_its_events_once_the_view_model_is_initialised()
    {
        Views.Template(
            "Page",
            """
            <Template model="SampleViewModel"><ProbeBinder target="." bindEvents="Start OnEnable Gesture"/></Template>
            """
        );
        var page = Stage.Show("Page");
        var binder = page.Get<ProbeBinder>()!;
        binder.OnGesture();
        Assert.Empty(binder.Heard);

        var model = page.Get<SampleViewModel>()!;
        model.Initialize();
        // What waited for the view model is made up for now, with two notices.
        Assert.Equal(["bind", "bind"], binder.Heard);
        page.Active = false;
        page.Active = true;
        binder.OnGesture();
        model.Initialize();
        // Enabling again and the gesture add one each to the earlier two; a second Initialize adds
        // none.
        Assert.Equal(4, binder.Heard.Count);
    }

    [Fact]
    public void One_that_ends_while_it_waits_never_binds()
    {
        Views.Template("Page", Probe.Replace("target", "bindEvents='Start' target"));
        var page = Stage.Show("Page");
        var binder = page.Get<ProbeBinder>()!;
        binder.Destroy();
        page.Get<SampleViewModel>()!.Initialize();
        Assert.Empty(binder.Heard);
    }

    [Fact]
    public void The_nearest_view_model_of_the_wanted_class_is_the_host()
    {
        // Near takes the view model on Cell, the first one above it. Far asks for a class by name,
        // so its search passes Cell and ends at the page.
        var outer = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel">
              <Object name="Cell"><OtherViewModel/>
                <Object name="Near"><ProbeBinder target="."/></Object>
                <Object name="Far"><ProbeBinder target="." hostTypeAssemblyName="SampleViewModel"/></Object>
              </Object>
            </Template>
            """
        );
        Assert.IsType<OtherViewModel>(outer.Object.Find("Near")!.Get<ProbeBinder>()!.HostViewModel);
        Assert.Same(outer, outer.Object.Find("Far")!.Get<ProbeBinder>()!.HostViewModel);
    }

    [Fact]
    public void Changes_reach_a_hidden_binder_unless_it_wants_none()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel">
              <Object name="A"><ProbeBinder target="."/></Object>
              <Object name="B"><ProbeBinder target="." onlyBindWhenActive="true"/></Object>
            </Template>
            """
        );
        var (a, b) = (model.Object.Find("A")!, model.Object.Find("B")!);
        a.Active = b.Active = false;
        model.Tell("Text");
        Assert.Equal(["Text"], a.Get<ProbeBinder>()!.Heard);
        Assert.Empty(b.Get<ProbeBinder>()!.Heard);
    }

    [Fact]
    public void New_data_are_shown_at_once_and_call_nothing()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel">
              <Label/><UILabelBinder bindProperties="Text Count Reads" stringFormat="{0} {1} {2}"/>
              <BasicButton/><UIFunctionBinder bindFunctions="Open"/>
            </Template>
            """
        );
        Assert.Equal("Ann 3 1", Stage.Text("Page"));
        (model.Text, model.Count) = ("Bo", 4);
        model.TellEverything();
        // The last number went from 1 to 2: although three properties are bound, telling
        // everything reads and shows them once.
        Assert.Equal("Bo 4 2", Stage.Text("Page"));
        Assert.Empty(model.Called);
    }

    [Fact]
    public void One_that_throws_keeps_neither_the_others_nor_the_view_model_from_going_on()
    {
        var model = Show<SampleViewModel>(
            """
            <Template model="SampleViewModel">
              <Object name="Bad"><ProbeBinder target="."/></Object><Object name="Good"><ProbeBinder target="."/></Object>
            </Template>
            """
        );
        var bad = model.Object.Find("Bad")!.Get<ProbeBinder>()!;
        // Set after the page is up, so that the throw happens in Tell and ForceBind. Good has to
        // hear of Text all the same, so the exception must be held back.
        bad.During = static () => throw new InvalidOperationException("on purpose");
        model.Tell("Text");
        bad.ForceBind();
        Assert.Equal(["Text"], model.Object.Find("Good")!.Get<ProbeBinder>()!.Heard);
        Assert.All(TakeErrors(), error => Assert.Contains("/Screen/Page/Bad", error));
    }

    [Fact]
    public void A_view_model_may_end_within_its_own_notice()
    {
        var model = Show<SampleViewModel>(Probe);
        var binder = model.Object.Get<ProbeBinder>()!;
        // The binder destroys the whole page from within the notice; ForceBind afterwards must
        // neither throw nor add to Heard.
        binder.During = model.Object.Destroy;
        model.Tell("Text");
        binder.ForceBind();
        Assert.Equal(["Text"], binder.Heard);
    }

    [Fact]
    public void Properties_are_read_as_the_binder_needs_them()
    {
        var binder = Show<SampleViewModel>(Probe).Object.Get<ProbeBinder>()!;
        Assert.Equal(
            (3, 3f, "3"),
            (binder.Read<int>("Count"), binder.Read<float>("Count"), binder.Read<string>("Count"))
        );
        Assert.Equal((7, 7f), (binder.Read<int>("Score"), binder.Read<float>("Score")));
        Assert.Equal((2, true), (binder.Read<int>("Half"), binder.Read<bool>("Count")));
        // An index picks from a list, but Text at 0 stays the whole string and not its first
        // letter.
        Assert.Equal(
            ("b", "two", "Ann"),
            (binder.Read<string>("Names", 1), binder.Read<string>("Words", 1), binder.Read<string>("Text", 0))
        );
        // The character is compared by its code, 98, since it was read as an int.
        Assert.Equal(('b', 0), (binder.Read<int>("Sequence", 1), binder.Read<int>("None", 0)));
        Assert.Equal(3, binder.Read<string[]>("Names")!.Length);
        Assert.NotNull(binder.Read<Dictionary<string, object?>>("Map", 0));
    }

    /// <summary>
    /// An index of -1 stands for the property itself. Names has three entries, so 3 is the first
    /// index past its end.
    /// </summary>
    [Theory]
    [InlineData("Gone")]
    [InlineData("Hidden")]
    [InlineData("")]
    [InlineData("Broken")]
    [InlineData("Large")]
    [InlineData("Tint")]
    [InlineData("Names", 3)]
    public void What_cannot_be_read_is_logged_and_gives_the_default(string property, int index = -1)
    {
        var binder = Show<SampleViewModel>(Probe).Object.Get<ProbeBinder>()!;
        Assert.Equal(0, binder.Read<int>(property, index));
        Assert.Contains("/Screen/Page", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Functions_are_called_with_exactly_what_they_take()
    {
        var model = Show<SampleViewModel>(Probe);
        var binder = model.Object.Get<ProbeBinder>()!;
        binder.Call("Open");
        binder.Call("Choose", 4);
        binder.Call("Say", [null]);
        binder.Call("");
        Assert.Equal(["Open", "Choose 4", "Say "], model.Called);
        // Too few arguments, a long where an int is taken and an unknown name: each is logged and
        // none is called. The empty name above does neither.
        binder.Call("Choose");
        binder.Call("Choose", 4L);
        binder.Call("Gone");
        Assert.Equal(3, model.Called.Count);
        Assert.Equal(3, TakeErrors().Length);
    }

    /// <summary>
    /// Without brackets the index becomes -1; an expected null means that the text is refused, as
    /// for a letter or a missing bracket.
    /// </summary>
    [Theory]
    [InlineData("Count", "Count[-1]")]
    [InlineData("Count[2]", "Count[2]")]
    [InlineData("Count[x]", null)]
    [InlineData("Count[2", null)]
    public void A_bound_property_is_written_with_or_without_an_index(string text, string? expected) =>
        Assert.Equal(expected, PropertyIndexPair.TryParse(text, null, out var pair) ? pair.ToString() : null);

    public sealed class OtherViewModel : ViewModelBase;
}
