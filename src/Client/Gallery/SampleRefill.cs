using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Throws its list away and fills it again, many times a second.</summary>
public sealed class SampleRefill : Component, IStep
{
    private const int Rows = 200;
    private const float SecondsBetween = 1 / 20f;

    private double _next;

    [Set]
    public SceneObject? Row { get; set; }

    [Set]
    public SceneObject? List { get; set; }

    public void Step()
    {
        if (Clock.Now < _next)
            return;
        _next = Clock.Now + SecondsBetween;
        foreach (var row in List!.Children.ToArray())
            row.Destroy();
        for (var i = 1; i <= Rows; i++)
            Row!.Clone(List).Find("Text")!.Get<Label>()!.Text = $"Row {i}";
    }
}
