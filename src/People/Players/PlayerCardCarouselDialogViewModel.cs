/*
 * Holds the cards and tells the carousel where to begin, then counts views as the player moves
 * between them. `PlayerCardViewModel` finds this dialog above itself to close it.
 */
namespace Lexaloo.People;

/// <summary>Short profiles of players, side by side.</summary>
public sealed class PlayerCardCarouselDialogViewModel : DialogViewModelBase, IAboutPlayer
{
    private PlayerCardModel[] _cards = [];
    /// <summary>
    /// The page last reached, or -1 until the first change.
    /// </summary>
    private int _page = -1;

    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public IReadOnlyList<PlayerCardModel> UserModels => _cards;

    public int ScrollToIndex { get; private set; }

    /// <param name="data">The player whose card is seen first, and all cards.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out HqxId first, out _cards))
            return;
        base.InitializeInternal(parent, data);
        // `FindIndex` gives -1 for a player who has no card, and the first card is shown instead.
        ScrollToIndex = Math.Max(Array.FindIndex(_cards, card => card.UserModel.HqxId == first), 0);
        NotifyPropertyChanged(nameof(UserModels));
        NotifyPropertyChanged(nameof(ScrollToIndex));
        Carousel.OnPageChangeComplete.Raised += HandlePage;
        if (_cards.Length > 0)
            DiscoverTaxonomy.TrackMiniProfile(_cards[ScrollToIndex].UserModel, "discover", "view");
    }

    private void HandlePage()
    {
        // Before the first change the card left is the one it opened on. Opened at 2 and moved to
        // 3, it counts card 2 and keeps 3 for the next time. A change that ends where it began
        // counts nothing.
        var left = _page < 0 ? ScrollToIndex : _page;
        _page = Carousel.CurrentPage.Value;
        if (left != _page && left < _cards.Length)
            DiscoverTaxonomy.TrackMiniProfile(_cards[left].UserModel, "discover", "create_game");
    }
}
