using Lexaloo.Board;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>What flies and grows together, drawn at 1080 x 1920 pixels.</summary>
internal static class MotionBench
{
    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(DrawnScreen.Device));
        using var drawn = new DrawnScreen(stage);
        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
            drawn.Draw();
        }

        var screen = DesignScreen.Make();
        var sky = new SceneObject("Sky", screen);
        sky.Box!.SizeDelta = new(375, 667);
        sky.Add<Picture>().Color = new(0x0F, 0x38, 0x61);
        var ground = Measure.Case("particles: the whole screen painted anew", () =>
        {
            drawn.Reset();
            Frame();
        });
        var confetti = Content.Load<SceneObject>("common/ConfettiCannon").WaitInPlace()!.Clone(screen);
        foreach (var particles in confetti.Below<Particles>())
        {
            particles.Bursts.Clear();
            (particles.Rate, particles.Limit, particles.Loop) = (1000, 150, true);
            (particles.Gravity, particles.Shape, particles.FadeOut) = (default, new(340, 600), 0.1f);
            particles.Speed = new(10, 60);
            particles.Play();
        }
        for (var i = 0; i < 600; i++)
            Frame();
        var count = confetti.Below<Particles>().Sum(particles => particles.Count);
        var all = Measure.Case($"particles: the same with {count} of them flying", () =>
        {
            drawn.Reset();
            Frame();
        });
        Measure.Print("particles: what they add to a frame", all - ground, 0);
        confetti.Destroy();

        var board = Content.Load<SceneObject>("gallery/Meld").WaitInPlace()!.Clone(screen);
        for (var i = 0; i < 3; i++)
            Frame();
        var still = Measure.Case("meld: a frame in which the board stays as it is", Frame);
        var tiles = board.Below<BaseMeldedGraphic>().ToArray();
        var built = Measure.Case("meld: a frame in which both players' tiles are built anew", () =>
        {
            foreach (var graphic in tiles)
                graphic.MarkAsDirty();
            Frame();
        });
        Measure.Print("meld: what building them costs", built - still, 0);
    }
}
