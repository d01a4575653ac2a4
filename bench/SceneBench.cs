/*
 * Clones one dialog twenty times onto a screen and times the frames of that tree: at rest, with a
 * dialog that comes and goes, with one object that moves, and with pointer events on top. The
 * cases run in this order on one stage and share its clock. Each frame goes through the local
 * Frame, which moves the clock on by a sixtieth of a second first.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>What the scene tree costs: frames, instances, touches and the layout, with nothing drawn.</summary>
internal static class SceneBench
{
    public static void Run()
    {
        var clock = new ManualClock();
        using var stage = new Stage(clock, new Host(Device.Phone375));
        var screen = DesignScreen.Make();
        var dialog = Dialog();
        for (var i = 0; i < 20; i++)
            dialog.Clone(screen);

        void Frame()
        {
            clock.Advance(1 / 60.0);
            stage.RunFrame();
        }
        // What the new clones cost at first falls into these two frames and not into the case
        // where nothing changes.
        Frame();
        Frame();
        Measure.Case("scene: a frame in which nothing changed, 2000 objects", Frame);
        Measure.Case("scene: a dialog of 100 objects made, started and destroyed", () =>
        {
            var shown = dialog.Clone(screen);
            Frame();
            shown.Destroy();
        });
        var dragged = screen.Children[^1].Children[^1];
        var position = 0;
        Measure.Case("scene: a frame in which one thing moves", () =>
        {
            // Goes 98, 99, 0, 1, so the place differs from the last one in each frame and there is
            // always something to update.
            position = (position + 1) % 100;
            dragged.Place.LocalPosition = new(position, 0, 0);
            Frame();
        });
        Measure.Case("scene: a frame with a finger that drags one thing", () =>
        {
            position = (position + 1) % 100;
            dragged.Place.LocalPosition = new(position, 0, 0);
            stage.Pointers.Add(new(PointerAction.Move, new Vector2(100 + position, 200)));
            Frame();
        });
    }

    // Ten rows of a button, each with pictures and a text, in a column.
    private static SceneObject Dialog()
    {
        var dialog = new SceneObject("Dialog", stage: null, box: true);
        dialog.Box!.SizeDelta = new(300, 600);
        dialog.Add<Picture>();
        dialog.Add<Column>().Fill = Axes.Horizontal;
        // A row, its face and nine parts are 11 objects; nine rows and the dialog itself make 100,
        // and twenty clones 2000.
        for (var i = 0; i < 9; i++)
        {
            var row = new SceneObject($"Row{i}", dialog);
            row.Add<Picture>();
            row.Add<Button>().Face = new SceneObject("Face", row).Box;
            for (var part = 0; part < 9; part++)
                new SceneObject($"Part{part}", row).Add<Picture>().Color = Color.Black;
        }
        return dialog;
    }
}
