/*
 * Plays the flight of a completed collection's items into its final piece and then lets the player
 * put that piece to use. TweenInComplete reports the piece as obtained, builds one sequence from
 * the children of ItemsContainer and sets RewardClaimComplete when that sequence ends. The equip
 * button reports the choice, starts the equipping without waiting for it and closes. The sequence
 * is held in a field so that OnDestroyed can stop it.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>The player has all of a collection: its things fly into the final piece, which is his.</summary>
public sealed class CollectionsCapstoneRewardDialogViewModel : CollectionDialogViewModelBase
{
    private const float SecondsBefore = 0.4f;
    private const float SecondsBetween = 0.12f;
    private const float SecondsOfFlight = 0.5f;

    private Sequence? _flight;

    [Set, RequireField]
    public Box CapstoneRect { get; set; } = null!;

    /// <summary>Has a child for each of the others.</summary>
    [Set, RequireField]
    public Box ItemsContainer { get; set; } = null!;

    public IReadOnlyList<CollectionItemModel> Items => CollectionModel?.Items ?? [];

    /// <summary>All of them have arrived.</summary>
    public bool RewardClaimComplete { get; private set; }

    /// <summary>
    /// Without a capstone, or with a type not named here, the words for a tileset are used.
    /// </summary>
    public string SubtitleLocKey =>
        Capstone?.ProductType switch
        {
            CoinProductType.ProfileFrame => "collection_capstone_unlocked_subtext_profileframe",
            CoinProductType.Sticker => "collection_capstone_unlocked_subtext_sticker",
            _ => "collection_capstone_unlocked_subtext_tileset",
        };

    public override void TweenInComplete()
    {
        base.TweenInComplete();
        if (RewardClaimComplete)
            return;
        StoreTaxonomy.TrackCosmeticObtained(
            ModelRoot.EconomyManager.GetCoinProductModel(Capstone?.ProductIdentifier),
            "collection"
        );
        // The starts are staggered and the flights overlap: three children start at 0.4, 0.52 and
        // 0.64 seconds, and as each flies for 0.5, the last arrives at 1.14.
        var delay = SecondsBefore;
        var target = CapstoneRect.ToWorld(new(CapstoneRect.Area.Center, 0));
        _flight = new Sequence();
        foreach (var item in ItemsContainer.Object.Children)
        {
            _flight
                .Insert(delay, item.Place.MoveTo(target, SecondsOfFlight).Ease(Ease.InQuint))
                .Insert(delay, item.Place.ScaleTo(0, SecondsOfFlight).Ease(Ease.InQuint));
            delay += SecondsBetween;
        }
        _flight.WhenComplete(() =>
        {
            RewardClaimComplete = true;
            NotifyPropertyChanged(nameof(RewardClaimComplete));
        });
    }

    public void OnEquipButtonPress()
    {
        if (Capstone is { } capstone)
        {
            CollectionTaxonomy.TrackEquipItem(capstone, "capstone_dialog", isCapstone: true);
            UI.EquipCollectionItemAsync(capstone).DoNotAwait(Log<CollectionsCapstoneRewardDialogViewModel>.Instance);
        }
        Close();
    }

    protected override void OnDestroyed()
    {
        // Null if the dialog goes before it has fully come in, as the sequence is built only then.
        _flight?.Kill();
        base.OnDestroyed();
    }
}
