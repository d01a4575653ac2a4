using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Keeps its object out of sight for a moment each time it is switched on, so that short waits don't flicker.</summary>
public sealed class ComesLate : Component, IStep
{
    private float _since;

    [Set]
    public float Seconds { get; set; } = 0.4f;

    public void Step()
    {
        if (Object.Get<Group>() is { } group && Clock.Now >= _since + Seconds)
            group.Alpha = 1;
    }

    protected override void OnEnabled()
    {
        _since = Clock.Now;
        Object.Get<Group>()?.Alpha = 0;
    }
}
