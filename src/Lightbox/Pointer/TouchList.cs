using System.Numerics;

namespace Lightbox;

/// <summary>Keeps the fingers on the screen; those lifted stay for the rest of the frame.</summary>
internal sealed class TouchList
{
    private readonly Dictionary<int, (double Time, Vector2 Position, int Count)> _taps = [];
    private double _now;

    public List<Touch> All { get; } = [];

    public void BeginFrame(double now)
    {
        _now = now;
        All.RemoveAll(static touch => touch.IsLifted);
        for (var i = 0; i < All.Count; i++)
            All[i] = All[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
    }

    public void Take(PointerInput input)
    {
        // One that was lifted in this frame may be down again.
        var index = All.FindIndex(touch => touch.Finger == input.Finger && !touch.IsLifted);
        if (input.Action == PointerAction.Press && index < 0)
        {
            All.Add(new(input.Finger, input.Position, Vector2.Zero, TouchPhase.Began, CountTap(input)));
            return;
        }
        if (index < 0)
            return;
        var touch = All[index];
        var phase = input.Action switch
        {
            PointerAction.Release => TouchPhase.Ended,
            PointerAction.Cancel => TouchPhase.Canceled,
            PointerAction.Move when touch.Phase != TouchPhase.Began => TouchPhase.Moved,
            _ => touch.Phase,
        };
        var delta = touch.Delta + input.Position - touch.Position;
        All[index] = touch with { Position = input.Position, Delta = delta, Phase = phase };
    }

    private int CountTap(PointerInput input)
    {
        var near = 20 * Display.Dpi / 160;
        var follows =
            _taps.TryGetValue(input.Finger, out var last)
            && _now - last.Time < Touches.Pause
            && Vector2.Distance(last.Position, input.Position) < near;
        var count = follows ? last.Count + 1 : 1;
        _taps[input.Finger] = (_now, input.Position, count);
        return count;
    }
}
