using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class DropdownTest : IDisposable
{
    private readonly TestStage _stage = new(Device.Phone375);
    private readonly Dropdown _dropdown;
    private readonly List<int> _told = [];

    public DropdownTest()
    {
        _stage.Show("common/Toggle").Box!.AnchoredPosition = new(0, 200);
        _dropdown = _stage.Show("common/Dropdown").Get<Dropdown>()!;
        _dropdown.Changed.Raised += _told.Add;
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void An_entry_that_is_tapped_becomes_the_choice()
    {
        Assert.Equal("Easy", _stage.Text("Dropdown/Caption"));
        _stage.Tap("Dropdown");
        Assert.True(_stage.Find("Entry1").Get<Toggle>()!.Checked);

        _stage.Tap(text: "Hard");
        Assert.Equal("Hard", _stage.Text("Dropdown/Caption"));
        Assert.False(_stage.Has("Entry1"));
        Assert.Equal([2], _told);
    }

    [Fact]
    public void A_press_elsewhere_or_on_the_choice_itself_closes_the_list()
    {
        _stage.Tap("Dropdown");
        _stage.Tap("Toggle");
        Assert.False(_dropdown.IsOpen);
        _stage.Tap("Dropdown");
        _stage.Tap("Entry1");
        Assert.False(_dropdown.IsOpen);
        Assert.Empty(_told);
    }

    [Fact]
    public void A_copy_has_the_same_options()
    {
        var copy = _dropdown.Object.Clone(_dropdown.Object.Parent).Get<Dropdown>()!;
        copy.Open();
        var entries = _dropdown.Entry!.Parent!.Children.Select(entry => entry.Name);
        Assert.Equal(entries, copy.Entry!.Parent!.Children.Select(entry => entry.Name));
    }

    [Fact]
    public void Options_can_be_exchanged()
    {
        _dropdown.Value = 1;
        _dropdown.ClearOptions();
        Assert.Equal("", _stage.Text("Dropdown/Caption"));
        _dropdown.AddOptions([new() { Text = "One" }, new() { Text = "Two" }]);
        Assert.Equal("One", _stage.Text("Dropdown/Caption"));
    }
}
