/*
 * Times frames of one crowded scene, each made of a clock step, a run of the stage and a drawing.
 * Run builds the scene, lets it settle and then measures an idle frame, one moving tile,
 * everything moving, the same tile once the dialogs are inactive, and last the making and
 * destroying of a dialog. The cases share one stage and one turn counter, and each leaves the
 * scene as the next needs it, so their order matters.
 */
using System.Numerics;
using Lexaloo.Client.Gallery;
using Lightbox;

namespace Lexaloo.Bench;

/// <summary>The gallery's "Stack" at 1080 x 1920: two dialogs over a list and a board with 40 tiles.</summary>
internal sealed class DrawingBench : IDisposable
{
    private readonly ManualClock _clock = new();
    private readonly Stage _stage;
    private readonly DrawnScreen _screen;
    private int _turn;

    private DrawingBench()
    {
        // Templates find their components in the assemblies that are loaded.
        GC.KeepAlive(typeof(SampleStack));
        _stage = new Stage(_clock, new Host(DrawnScreen.Device));
        _screen = new(_stage);
        DesignScreen.Show(Content.Load<SceneObject>("gallery/Stack").WaitInPlace()!);
        // Sixty steps of 1/60 let one second pass on the manual clock, so that the scene has
        // settled before it is measured.
        for (var i = 0; i < 60; i++)
            Frame();
        // A spinning object would change the picture by itself, and the first case needs frames in
        // which nothing changes.
        foreach (var spin in _stage.Roots.SelectMany(root => root.Below<Spin>()).ToArray())
            spin.Enabled = false;
    }

    public static void Run()
    {
        using var bench = new DrawingBench();
        Measure.Case("drawing: a frame in which nothing changed", bench.Frame);
        bench.MoveTile("drawing: one tile moves below two dialogs");
        bench.MoveAll();
        foreach (var dialog in bench.Dialogs)
            dialog.Active = false;
        bench.MoveTile("drawing: one tile moves on the open board");
        var template = Content.Load<SceneObject>("gallery/StackDialog").WaitInPlace()!;
        Measure.Case(
            $"drawing: a dialog of {template.Below<Placement>(inactive: true).Count()} objects made and destroyed",
            () => template.Clone(null).Destroy()
        );
    }

    public void Dispose()
    {
        // The screen's renderer was made for the stage, so it goes first.
        _screen.Dispose();
        _stage.Dispose();
    }

    private SceneObject[] Dialogs => [.. _stage.Roots[0].Children.Where(child => child.Name.StartsWith("Dialog"))];

    private void Frame()
    {
        _clock.Advance(1 / 60.0);
        _stage.RunFrame();
        _screen.Draw();
    }

    private void MoveTile(string name)
    {
        var tile = _stage.Find("Tile J")!.Box!;
        Measure.Case(name, () =>
        {
            // The offset runs from 100 to 199 and differs from the one before, so each measured
            // frame has a real change to draw.
            tile.AnchoredPosition = new(100 + ++_turn % 100, -100);
            Frame();
        });
    }

    private void MoveAll()
    {
        var panels = Dialogs.Select(dialog => dialog.Find("Panel")!.Box!).ToArray();
        var rows = _stage.Find("Rows")!.Box!;
        var tiles = _stage.Find("Tiles")!.Children.Select(tile => tile.Box!).ToArray();
        var pictures = Enumerable.Range(0, 200).Select(_ => SmallPicture(panels[^1].Object.Parent!)).ToArray();
        Measure.Case("drawing: everything moves, with 200 small pictures", () =>
        {
            _turn++;
            foreach (var panel in panels)
                panel.AnchoredPosition = new(_turn % 20, _turn % 13);
            rows.AnchoredPosition = new(0, _turn % 100);
            // Steps of +1 and -1 take turns, so the tiles move in each frame but do not drift
            // away.
            foreach (var tile in tiles)
                tile.AnchoredPosition += new Vector2(_turn % 2 == 0 ? 1 : -1, 0);
            // The factors spread the pictures and the remainders keep them within -180 to 179
            // across and -400 to 399 down. Picture 0 in turn 1 lands at (-177, -395).
            for (var i = 0; i < pictures.Length; i++)
                pictures[i].AnchoredPosition = new((i * 37 + _turn * 3) % 360 - 180, (i * 61 + _turn * 5) % 800 - 400);
            Frame();
        });
        // The cases that follow must not draw these pictures.
        foreach (var picture in pictures)
            picture.Object.Destroy();
    }

    private static Box SmallPicture(SceneObject parent)
    {
        var item = new SceneObject("Small", parent);
        item.Add<Picture>().Sprite = Content.Load<Sprite>("stickers/frog").WaitInPlace();
        item.Box!.SizeDelta = new(16);
        return item.Box;
    }
}
