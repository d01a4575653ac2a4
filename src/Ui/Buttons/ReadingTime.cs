using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// On the costly answer to a question: it comes to its full colour over the second in which it takes no click yet.
/// </summary>
public sealed class ReadingTime : Component, IStep
{
    private const float Palest = 0.35f;

    private float _shown = 1;

    public void Step()
    {
        var readiness = Object.Get<Costly>()!.Readiness;
        if (readiness == _shown)
            return;
        _shown = readiness;
        Object.Get<Group>()?.Alpha = float.Lerp(Palest, 1, readiness);
    }

    protected override void OnCreated() => _ = Object.Get<Costly>() ?? Object.Add<Costly>();
}
