using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public sealed class CostlySlipTest
{
    /// <summary>By how many pixels a hand on a trackpad may miss what it means.</summary>
    private const float Slip = 20;

    [Theory]
    [InlineData("BoardSamples/Game", "Tools/More", "HelpersPlace/Helpers/WordClue")]
    [InlineData("BoardSamples/Game", "Tools/Arrange", "HelpersPlace/Helpers/WordRadar")]
    [InlineData("CrosswordSamples/Screen", "TopKeys/T", "Helpers/Letters")]
    [InlineData("CrosswordSamples/Screen", "Clue/Next", "Helpers/Word")]
    [InlineData("DailyPuzzleSamples/Board", "Bottom/PuzzleKey_01", "Foot/Foresight")]
    public void Who_just_misses_what_he_often_taps_buys_nothing(string address, string tapped, string costly)
    {
        foreach (var (width, height) in new[] { (1040, 760), (1280, 800), (1600, 900) })
        {
            using var sample = new SampleStage(Device.Window1280 with { Width = width, Height = height }, "en");
            sample.Show(address);
            var (meant, bought) = (AreaOf(tapped), AreaOf(costly));
            var gap = Math.Max(meant.Y - bought.Top, bought.Y - meant.Top);
            Assert.True(gap > Slip, $"At {width}x{height} {costly} lies {gap:0} pixels from {tapped}.");

            Area AreaOf(string name) => StageTouch.AreaOf(sample.Stage.Find(name));
        }
    }
}
