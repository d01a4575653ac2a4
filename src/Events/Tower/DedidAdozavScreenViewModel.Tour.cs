/*
 * Runs the hints of the first climb: one when the cards are ready, hidden as a card opens, and
 * another after the next floor's cards have risen.
 */
namespace Lexaloo.Events;

// On the first climb, the cards and the ghost are explained when they come.
public sealed partial class DedidAdozavScreenViewModel
{
    private bool _isTour;
    private TowerHint? _hint;
    private TooltipData _hintWish;

    /// <summary>
    /// One entry for each TowerHint, in enum order.
    /// </summary>
    public IReadOnlyList<TooltipData> Hints =>
        [.. Enum.GetValues<TowerHint>().Select(hint => hint == _hint ? _hintWish : TooltipData.Hide)];

    private void BeginTour()
    {
        // Kept in a field because the first answered card sets SeenFtue, before EndTour runs.
        _isTour = !Tower.SeenFtue;
        if (!_isTour)
            return;
        DedidAdozavTaxonomy.TrackPlayerViewsIntroFtue();
        Show(TowerHint.TapCard);
    }

    private void EndTour()
    {
        if (!_isTour)
            return;
        _isTour = false;
        Show(TowerHint.AvoidBustCard);
    }

    private void HideHint()
    {
        _hint = null;
        NotifyPropertyChanged(nameof(Hints));
    }

    private void Show(TowerHint hint)
    {
        (_hint, _hintWish) = (hint, TooltipData.Show());
        NotifyPropertyChanged(nameof(Hints));
    }
}
