using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

/// <summary>
/// Shows small templates through the base class and reads the models' values back.
/// </summary>
public class TestViewModelTest : ViewTest
{
    /// <summary>
    /// The countdown starts from 120 again instead of showing 0: after 119 seconds 1 is left, after
    /// 120 seconds 120. Sprite and list are the same at 0 and 120, and differ from those at 1 and
    /// 119.
    /// </summary>
    [Theory]
    [InlineData(0, 120, "two", "1 2 3")]
    [InlineData(1, 119, "one", "4 5")]
    [InlineData(119, 1, "one", "4 5")]
    [InlineData(120, 120, "two", "1 2 3")]
    public void Its_values_go_round_with_the_clock(int seconds, int left, string sprite, string list)
    {
        var model = Show<TestViewModel>(
            "<Template><TestViewModel testSpriteName1='one' testSpriteName2='two'/></Template>"
        );
        App.Clock.Advance(TimeSpan.FromSeconds(seconds));

        Assert.Equal(
            (left, sprite, list),
            (model.GetCountDownTimer, model.GetCycledTestSpriteName, string.Join(" ", model.GetTestList))
        );
    }

    [Fact]
    public void It_takes_a_number_that_comes_with_another()
    {
        // A lone 5 doesn't displace the 7 of the attribute; the same 5 does once a second number
        // comes with it.
        var model = Show<TestViewModel>("<Template><TestViewModel testInt='7'/></Template>", 5);
        Assert.Equal(7, model.GetTestInt);
        model.Initialize(5, 0);
        Assert.Equal(5, model.GetTestInt);
    }

    [Fact]
    public void A_cell_takes_a_number_and_its_place()
    {
        // Unlike above, a single number is taken here, and the index keeps the 4 of its attribute.
        // Two numbers replace both.
        var cell = Show<TestChildViewModel>("<Template><TestChildViewModel testIndex='4'/></Template>", 3);
        Assert.Equal((3, 4), (cell.GetTestInt, cell.GetTestIndex));
        cell.Initialize(5, 7);
        Assert.Equal((5, 7), (cell.GetTestInt, cell.GetTestIndex));

        // A text and an empty call are each logged once, and neither touches the 5 and 7 set
        // before.
        cell.Initialize("text");
        cell.Initialize();
        Assert.Equal(2, TakeErrors().Count(static error => error == "Initialize: Invalid arguments!"));
        Assert.Equal((5, 7), (cell.GetTestInt, cell.GetTestIndex));
    }

    [Fact]
    public void A_message_is_as_large_as_its_text_and_stays_so_without_one()
    {
        var message = Show<CommonChatItem>("<Template model='CommonChatItem'><Label/></Template>", "Hi!");
        var size = message.Box!.SizeDelta;
        message.Initialize("How are you?", 1);
        // Kept as the state to compare with below, after the calls with wrong arguments.
        var (wide, text) = (message.Box.SizeDelta, message.Text);
        Assert.Equal((true, "How are you?"), (wide.X > size.X, text));

        message.Initialize(3);
        message.Initialize();
        Assert.Equal(
            2,
            TakeErrors().Count(static error => error == "CommonChatItem initialized with invalid arguments.")
        );
        Assert.Equal((wide, text), (message.Box.SizeDelta, message.Text));
    }

    /// <summary>
    /// The places are those of the indexes 0, 1, 2 and -1. A separator takes up a place of its own
    /// between the two entries, so the second one moves from 1 to 2. An index without a template,
    /// here 2 and -1, gives -1.
    /// </summary>
    [Theory]
    [InlineData("", "0 1 -1 -1")]
    [InlineData("separator='@Line'", "0 2 -1 -1")]
    public void A_list_of_templates_knows_where_each_is_shown(string separator, string places)
    {
        // The list refers to these two by name with @, so they are registered before it is shown.
        Views.Template("Line", "<Template size='200 5'/>");
        Views.Template("Entry", "<Template size='200 50'/>");
        Views.Template(
            "List",
            $"""
            <Template size="200 400">
              <LiteScrollRect viewport="." contents="#Rows"/>
              <ScrollPoolDriver/>
              <TestScrollPoolDelegate templates="@Entry @Entry" {separator}/>
              <Object name="Rows" at="stretch-top"/>
            </Template>
            """
        );
        var list = Stage.Show("List").Get<TestScrollPoolDelegate>()!;

        Assert.Equal(places, string.Join(" ", new[] { 0, 1, 2, -1 }.Select(index => list.GetConcreteItemIndex(index))));
    }
}
