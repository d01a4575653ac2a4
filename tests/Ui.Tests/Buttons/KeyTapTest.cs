using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class KeyTapTest : ViewTest
{
    [Theory]
    [InlineData("Ä", "ä", null, 1)]
    [InlineData("A", "à", null, 1)]
    [InlineData("A", "ü", null, 0)]
    [InlineData("U", "ü", null, 0)] // It has a button of its own.
    [InlineData("A", "b", null, 0)]
    [InlineData("Backspace", "", Key.Backspace, 1)]
    [InlineData("", "q", null, 1)]
    public void A_key_taps_its_button(string key, string typed, Key? pressed, int taps)
    {
        Views.Template(
            "Page",
            $"""
            <Template size="200 200"><Canvas/><CanvasRaycaster/>
              <Object name="Letter" at="top" size="40 40"><Picture/><BasicButton/><KeyTap key="{key}"/>
                <Object name="Text" at="fill"><Label text="Q"/></Object></Object>
              <Object name="Other" at="center" size="40 40"><Picture/><BasicButton/><KeyTap key="Ü"/></Object>
              <Object name="Field" at="bottom" size="100 40"><Picture/><PlainTextField/></Object>
            </Template>
            """
        );
        var page = Stage.Show("Page");
        var tapped = 0;
        page.Find("Letter")!.Get<BasicButton>()!.OnTap.Raised += () => tapped++;
        Hit();
        Assert.Equal(taps, tapped);

        Stage.Tap("Field");
        Hit();
        Assert.Equal(taps, tapped);

        void Hit()
        {
            // While the key stays down, it still stands for one tap.
            if (pressed is { } one)
                Stage.Press(one, repeats: 3);
            else
                Stage.Type(typed, repeats: 3);
            Stage.Run(0.1f);
        }
    }
}
