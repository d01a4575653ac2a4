using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class MotionSequencerTest : ViewTest
{
    private SceneObject Show(string settings, string more = "")
    {
        Views.Template(
            "Page",
            $"""
            <Template size="10 10"><Picture/>
              <MotionSequencer playOnEnable="true" {settings}>{more}</MotionSequencer>
              <Motion kind="Move" to="100 0 0" ease="Linear"/><Motion kind="Scale" amount="2" ease="Linear"/>
            </Template>
            """
        );
        return Stage.Show("Page");
    }

    private static (float X, float Scale) At(SceneObject page) =>
        (MathF.Round(page.Box!.AnchoredPosition.X / 10) * 10, MathF.Round(page.Box.LocalScale.X, 1));

    [Theory]
    [InlineData("", 100, 1.5f)]
    [InlineData("parallel='true'", 100, 2)]
    [InlineData("delay='1'", 50, 1)]
    public void Motions_run_after_each_other_or_together(string settings, float x, float scale)
    {
        var page = Show(settings);
        Stage.Run(1.5f);
        Assert.Equal((x, scale), At(page));
    }

    [Fact]
    public void It_ends_where_it_was_going_and_begins_anew()
    {
        var page = Show("");
        Stage.Run(0.5f);
        page.Active = false;
        Assert.Equal((100, 2), At(page));
        page.Active = true;
        Stage.Run(0.5f);
        Assert.Equal((50, 1), At(page));
        page.Get<MotionSequencer>()!.FastForward(4);
        Stage.Run(0.3f);
        Assert.Equal(100, At(page).X);
    }

    [Fact]
    public void A_motion_may_begin_elsewhere()
    {
        var page = Show(
            "parallel='true'",
            "<OverrideFromValues><TweenValueOverride animation='.' value='-100 0 0'/></OverrideFromValues>"
        );
        Stage.Run(0.5f);
        Assert.Equal(0, At(page).X);
    }

    [Fact]
    public void Things_fly_to_a_target_and_are_gone()
    {
        var page = Show("");
        var coins = Enumerable.Range(0, 2).Select(_ => new SceneObject("coin", page.Parent).Box!).ToArray();
        var done = 0;
        AnimationUtils.TranslateToTarget(coins, page.Place, 0.5f, 0.2f, onComplete: () => done++);
        AnimationUtils.TranslateToTarget([], page.Place, 0.5f, 0.2f, onComplete: () => done++);
        Stage.Run(0.6f);
        Assert.Equal((0, true), (done, coins[0].Object.Active));
        Stage.Run(0.2f);
        Assert.Equal((1, false), (done, coins[0].Object.Active));
    }
}
