using Lexaloo.Board;
using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public sealed class BoardPointsTest
{
    [Theory]
    [InlineData("StagedScore")]
    [InlineData("LastScore")]
    public void Points_hide_no_letter_where_words_lie_close_together(string name)
    {
        using var sample = new SampleStage(Device.Window1280 with { Width = 375, Height = 812 }, "en");
        sample.Show("BoardSamples/PaperAndStone");
        var board = sample.Stage.Stage.Roots.SelectMany(static root => root.Below<BoardViewModel>()).First();
        var points = sample.Stage.Find(name).Box!;
        foreach (var part in new[] { 0.1f, 0.5f, 0.9f })
        {
            var place = points.ToWorld(new(float.Lerp(points.Area.X, points.Area.Right, part), 0, 0));
            Assert.True(board.IsCoordEmpty(board.GetCoordForWorldPosition(place)));
        }
    }
}
