/*
 * Measures a stage's frames without tweens and with 100 of them, then the making and ending of a
 * single one. The empty case comes first, because the tweens made afterwards loop without end and
 * stay on the stage.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Bench;

public static class TweenBench
{
    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(Device.Phone375));
        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }

        Measure.Case("tweens: a frame without any", Frame);
        // Each pass starts two, a move and a sequence, so 50 passes make 100.
        for (var i = 0; i < 50; i++)
        {
            var place = new SceneObject("item").Place;
            place.LocalMoveTo(new Vector3(100, 50, 0), 1).Loops(-1, LoopKind.BackAndForth);
            new Sequence()
                .Append(place.ScaleTo(2, 0.5f).Ease(Ease.OutElastic))
                .Append(place.ScaleTo(1, 0.5f))
                .Loops(-1);
        }
        Measure.Case("tweens: a frame with 100 running, half of them sequences", Frame);
        Measure.Case("tweens: make one and end it", () => stage.Roots[0].Place.ScaleTo(1, 1).Kill());
    }
}
