using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// On what is <see cref="Costly"/>: it is pale for the second in which it takes no click yet, and gets its full colour with
/// the end of that. Whoever has clicked on it has read it.
/// </summary>
public sealed class ReadingTime : Component, ILateStep, IPointerClick
{
    private const float Palest = 0.45f;
    private const float LeastPale = 0.75f;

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
        Object.Get<Group>()?.Alpha = readiness == 1 ? 1 : float.Lerp(Palest, LeastPale, readiness);
    }

    protected override void OnCreated() => Object.GetOrAddComponent<Costly>();

    // It is pale in the first frame already.
    protected override void OnStarted() => LateStep();
}
