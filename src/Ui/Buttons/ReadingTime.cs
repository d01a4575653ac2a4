using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// On what is <see cref="Costly"/>: it comes to its full colour over the second in which it takes no click yet. Whoever
/// has clicked on it has read it.
/// </summary>
public sealed class ReadingTime : Component, ILateStep, IPointerClick
{
    private const float Palest = 0.35f;

    private float _shown = 1;
    private bool _isClicked;

    public void OnPointerClick(PointerEvent eventData) => _isClicked = true;

    public void LateStep()
    {
        var readiness = Object.Get<Costly>()!.Readiness;
        _isClicked &= readiness < 1;
        // Until it takes a click, the button's own motion doesn't count.
        if (_isClicked || readiness == 1 && _shown == 1)
            return;
        _shown = readiness;
        Object.Get<Group>()?.Alpha = float.Lerp(Palest, 1, readiness);
    }

    protected override void OnCreated() => Object.GetOrAddComponent<Costly>();

    // It is pale in the first frame already.
    protected override void OnStarted() => LateStep();
}
