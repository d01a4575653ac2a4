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

    /// <summary>They will stand here.</summary>
    public bool IsAwaited => DiscoverCandidates.Count == 0;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        DiscoverCandidates = (IReadOnlyList<DiscoverCandidate>)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
        if (_wasViewed || IsAwaited)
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
