using System.Numerics;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Views;

public class CommonButtonTest
{
    [Theory]
    [InlineData(0.5f)]
    [InlineData(51.5f)]
    public void A_press_at_the_very_edge_holds_and_counts(float height)
    {
        using var stage = new TestStage(Device.Phone375);
        var button = stage.Show("common/Button").Get<BasicButton>()!;
        var face = stage.Find("Face").Box!;
        var clicks = 0;
        button.OnTap.Raised += () => clicks++;
        var point = StageTouch.CenterOf(button.Object) + new Vector2(0, height - button.Box!.Area.Height / 2);
        stage.Stage.Pointers.Add(new(PointerAction.Press, point));
        stage.Run(0.2f);
        var pressed = face.AnchoredPosition;
        for (var i = 0; i < 20; i++)
        {
            stage.Frame();
            Assert.Equal(pressed, face.AnchoredPosition);
        }
        stage.Stage.Pointers.Add(new(PointerAction.Release, point));
        stage.Frame();
        Assert.Equal(1, clicks);
    }
}
