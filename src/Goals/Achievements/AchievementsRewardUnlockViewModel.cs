/*
 * Walks the player through the products he was given, one kind at a time. _products holds what is
 * still to be shown, and ProductsToShow the section on screen, taken from it by ShowSection. Both
 * putting on and going back end in GoToNextSection, which drops the current section and shows the
 * next, or closes the dialog when none is left.
 */
using Lexaloo.People;
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>Tile styles, and then frames, that levels have brought. The one in the middle can be put on at once.</summary>
public sealed class AchievementsRewardUnlockViewModel : DialogViewModelBase, IBackButtonHandler
{
    private List<CoinProductModel> _products = [];

    [Set, RequireField]
    public Carousel Carousel { get; set; } = null!;

    public IReadOnlyList<CoinProductModel> ProductsToShow { get; private set; } = [];

    public LocKey Header =>
        LocMain.Key(
            IsTiles ? "achievement_prizes_tiles"
            : ProductsToShow.Count > 1 ? "achievement_prizes_frames"
            : "season_won_frame"
        );

    public LocKey Cta => LocMain.Key(IsTiles ? "tile_style_put_on" : "frames_put_on");

    private bool IsTiles => ProductsToShow is [{ ProductType.Value: CoinProductType.Tileset }, ..];

    public void OnPrimaryButtonTapped()
    {
        // The page is kept within the list: page 2 of 2 products gives index 1. This needs at
        // least one product, which ShowSection provides.
        var product = ProductsToShow[
            Math.Clamp(Carousel.CurrentPage.Value, 0, ProductsToShow.Count - 1)
        ].ProductIdentifier;
        if (!IsTiles)
            InventoryTaxonomy.TrackProfileFrameRewardEquipCTAClicked(
                product,
                ModelRoot.UserManager.CurrentUser?.UserData.Level ?? 0
            );
        var wearing = IsTiles
            ? ModelRoot.CustomTilesManager.EquipCustomTileSetAsync(
                new(product, null, nameof(AchievementsRewardUnlockViewModel))
            )
            : ModelRoot.ProfileFramesManager.EquipProfileFrameAsync(product);
        // Not awaited, so the next section appears while the product is still being put on.
        wearing.DoNotAwait(Log<AchievementsRewardUnlockViewModel>.Instance);
        GoToNextSection();
    }

    public void GoToNextSection()
    {
        // Two tile styles and a frame take two calls: the first removes both styles and shows the
        // frame, the second removes the frame and closes.
        _products.RemoveAll(ProductsToShow.Contains);
        if (_products.Count == 0)
            Close();
        else
            ShowSection();
    }

    /// <summary>As "Later" does.</summary>
    public bool OnBackButton()
    {
        GoToNextSection();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // An empty list is turned away here because ShowSection takes the first group and would
        // throw without one.
        if (!ValidateArguments(data, out _products) || _products.Count == 0)
            return;
        base.InitializeInternal(parent, data);
        ShowSection();
    }

    private void ShowSection()
    {
        // True sorts above false when descending, so tile styles come before another kind, and
        // just that one group is shown.
        ProductsToShow =
        [
            .. _products
                .GroupBy(static product => product.ProductType.Value)
                .OrderByDescending(static kind => kind.Key == CoinProductType.Tileset)
                .First(),
        ];
        NotifyEverything();
    }
}
