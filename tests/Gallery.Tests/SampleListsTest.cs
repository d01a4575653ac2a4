using Lightbox;

namespace Lexaloo.Tests.Gallery;

public sealed class SampleListsTest : IDisposable
{
    private readonly TestStage _stage = new(Device.Phone375);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_list_that_is_refilled_all_the_time_looks_the_same_in_every_frame()
    {
        _stage.Show("gallery/Refill");
        _stage.Frame();
        var shown = _stage.Describe();
        Assert.Contains("Row 20", shown);
        for (var i = 0; i < 7; i++)
        {
            _stage.Frame();
            Assert.Equal(shown, _stage.Describe());
        }
    }

    [Fact]
    public void Lines_are_written_and_sent_one_after_the_other()
    {
        _stage.Show("gallery/Writing");
        var height = _stage.Find("Field").Box!.Area.Height;
        _stage.Tap("Field");
        foreach (
            var line in new[] { "Grüße aus Köln", "مرحبا", "A long one that needs more than one line of the field" }
        )
        {
            _stage.Type(line);
            Assert.Equal(line.Length > 20, _stage.Find("Field").Box!.Area.Height > height);
            _stage.Press(Key.Enter);
            Assert.Equal((line, ""), (_stage.Text("ChatMessage"), _stage.Text("Field/Text")));
            _stage.Find("ChatMessage").Name = "Read";
        }
        Assert.Equal(height, _stage.Find("Field").Box!.Area.Height);
    }
}
