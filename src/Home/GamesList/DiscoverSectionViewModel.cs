namespace Lexaloo.Home;

/// <summary>Suggested opponents, side by side.</summary>
public sealed class DiscoverSectionViewModel : ViewModelBase
{
    private bool _wasViewed;

    [Set, RequireField]
    public LiteScrollRect CandidatesScrollRect { get; set; } = null!;

    public IReadOnlyList<DiscoverCandidate> DiscoverCandidates { get; private set; } = [];

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        DiscoverCandidates = (IReadOnlyList<DiscoverCandidate>)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyPropertyChanged(nameof(DiscoverCandidates));
        if (_wasViewed)
            return;
        _wasViewed = true;
        CandidatesScrollRect.OnEndDragged.Raised += static _ => DiscoverTaxonomy.TrackDiscoverSwiped();
        DiscoverTaxonomy.TrackDiscoverCandidates(DiscoverCandidates.Count(static card => card.UserModel is not null));
        DiscoverTaxonomy.TrackDiscoverCarouselInitiallyViewed(DiscoverCandidates);
        ModelRoot.Find<SessionTrackingManager>()?.TrackDiscoverSurfacing(DiscoverCandidates);
    }
}
