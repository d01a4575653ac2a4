namespace Lexaloo.Home;

/// <summary>Suggested opponents, side by side.</summary>
public sealed class DiscoverSectionViewModel : ViewModelBase
{
    private bool _wasViewed;

    [Set, RequireField]
    public LiteScrollRect CandidatesScrollRect { get; set; } = null!;

    /// <summary>On which screen it is, for what is counted.</summary>
    [Set]
    public string FeatureName { get; set; } = "gameslist";

    public IReadOnlyList<DiscoverCandidate> DiscoverCandidates { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        DiscoverCandidates = (IReadOnlyList<DiscoverCandidate>)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(DiscoverCandidates));
        if (_wasViewed)
            return;
        _wasViewed = true;
        CandidatesScrollRect.OnEndDragged.Raised += _ => DiscoverTaxonomy.TrackDiscoverSwiped(FeatureName);
        DiscoverTaxonomy.TrackDiscoverCandidates(
            DiscoverCandidates.Count(static card => card.UserModel is not null),
            FeatureName
        );
        DiscoverTaxonomy.TrackDiscoverCarouselInitiallyViewed(DiscoverCandidates);
        ModelRoot.Find<SessionTrackingManager>()?.TrackDiscoverSurfacing(DiscoverCandidates);
    }
}
