using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// Keeps its object out of sight for a moment each time it is switched on, and then lets it come softly, so that short waits
/// don't flicker.
/// </summary>
public sealed class ComesLate : Component, IStep
{
    /// <summary>What comes sooner needs no sign that it is on its way.</summary>
    public const float Patience = 0.5f;

    /// <summary>A sign with words that has come stays for so long, or nobody could read it.</summary>
    public const float ReadingSeconds = 0.6f;

    private const float FadeSeconds = 0.3f;

    private double _since;

    [Set]
    public float Seconds { get; set; } = Patience;

    /// <summary>Stands in its place until it comes, such as the words of a button.</summary>
    [Set]
    public List<SceneObject?> Instead { get; set; } = [];

    public void Step()
    {
        var passed = (float)(Clock.Now - _since) - Seconds;
        if (passed < 0 || Object.Get<Group>() is not { Alpha: < 1 } group)
            return;
        group.Alpha = passed / FadeSeconds;
        ShowInstead(false);
    }

    protected override void OnEnabled()
    {
        _since = Clock.Now;
        Object.Get<Group>()?.Alpha = 0;
    }

    protected override void OnDisabled() => ShowInstead(true);

    private void ShowInstead(bool isShown)
    {
        foreach (var item in Instead)
            item.OrNull()?.Active = isShown;
    }
}
