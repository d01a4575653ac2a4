using System.Numerics;
using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Tests.Gallery;

public class BoardHintTest
{
    [Fact]
    public void A_hint_stays_off_the_dictionary_beside_the_board()
    {
        using var sample = new SampleStage(
            Device.Find("Window1280")! with
            {
                Width = 800,
                Height = 600,
            },
            language: null
        );
        sample.Show("BoardSamples/StickersHint");
        Assert.InRange(RightOf("Stickers/Tooltip"), 0, RightOf("GameboardRoot/Gameboard/Screen/Area"));

        float RightOf(string name)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            sample.Stage.Find(name).Box!.Corners(corners);
            return corners[2].X;
        }
    }
}
