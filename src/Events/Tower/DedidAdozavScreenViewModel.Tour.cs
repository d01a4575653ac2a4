using Brisko.Core.Tasks;

namespace Lexaloo.Events;

// The first climb is explained step by step.
public sealed partial class DedidAdozavScreenViewModel
{
    private static readonly TimeSpan HintTime = TimeSpan.FromSeconds(12);
    private static readonly TimeSpan BetweenHints = TimeSpan.FromSeconds(0.3);

    private bool _isTour;
    private TowerHint? _hint;
    private TooltipData _hintWish;
    private TaskCompletionSource _hintSeen = new();

    public IReadOnlyList<TooltipData> Hints =>
        [.. Enum.GetValues<TowerHint>().Select(hint => hint == _hint ? _hintWish : TooltipData.Hide)];

    public void OnHintHidden(SceneObject tooltip) => _hintSeen.TrySetResult();

    private async Task BeginTour()
    {
        _isTour = !Tower.SeenFtue;
        if (!_isTour)
            return;
        DedidAdozavTaxonomy.TrackPlayerViewsIntroFtue();
        await Point(TowerHint.Welcome);
        _cards = [.. _cards.Select(static card => card with { CanOpen = true })];
        Show(TowerHint.TapCard);
    }

    private async Task GoOnWithTour()
    {
        if (!_isTour)
            return;
        await Point(TowerHint.AvoidBustCard);
        await Point(TowerHint.TapReward);
        await Point(TowerHint.GoodLuck);
    }

    private async Task EndTour()
    {
        if (!_isTour)
            return;
        _isTour = false;
        await Point(TowerHint.TapInfo);
    }

    /// <summary>Ends when the player has seen the hint. One that doesn't come is passed over.</summary>
    private async Task Point(TowerHint hint)
    {
        _hintSeen = new();
        Show(hint);
        await TaskUtil.WhenAny(_hintSeen.Task, TaskUtil.Delay(HintTime));
        HideHint();
        await TaskUtil.Delay(BetweenHints);
    }

    private void HideHint()
    {
        _hint = null;
        NotifyPropertyChanged(nameof(Hints));
    }

    private void Show(TowerHint hint)
    {
        (_hint, _hintWish) = (hint, TooltipData.Show);
        NotifyEverything();
    }
}
