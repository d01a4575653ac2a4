/*
 * Shows one cheer at a time over the tower. Show looks the id up and starts a routine that makes
 * the text pop up, waits and hides it again.
 */
namespace Lexaloo.Events;

/// <summary>Calls something out over the tower for a moment.</summary>
public sealed class DedidAdozavCelebratoryMomentViewModel : ViewModelBase
{
    private const float PopSeconds = 0.3f;

    private CelebratoryMoment? _moment;
    private Routine? _routine;

    public bool IsShown { get; private set; }

    public string Text => _moment is null ? "" : LocMain.Text(_moment.Key);

    public IEnumerable<GradientColorKey> Colors => _moment is null ? [] : [new(0, _moment.Start), new(1, _moment.End)];

    public void Show(string id, float seconds)
    {
        // The earlier routine would otherwise wake up during the new cheer and hide it too soon.
        StopRoutine(_routine);
        _routine = StartRoutine(ShowFor(DedidAdozavCelebratoryMomentManager.Find(id), seconds));
    }

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }

    private IEnumerator<object?> ShowFor(CelebratoryMoment moment, float seconds)
    {
        (_moment, IsShown) = (moment, true);
        NotifyEverything();
        Place.ScaleTo(0.4f, PopSeconds).From().Ease(Ease.OutBack).On(this);
        yield return Wait.Seconds(seconds);
        // Only IsShown changes; _moment stays, so text and colours don't go blank while the view
        // disappears.
        IsShown = false;
        NotifyPropertyChanged(nameof(IsShown));
    }
}
