namespace Lexaloo.Goals;

public sealed class CollectionsManagerModel
{
    /// <summary>By their ids.</summary>
    public Dictionary<string, CollectionModel> Collections { get; set; } = [];

    /// <summary>In seconds of Unix time: all that the back end had then is known.</summary>
    public long CollectionsLastUpdatedInSecs { get; set; }

    public long LastSessionRecordedTimestampMilliseconds { get; set; }

    public long LastViewedCollectionTimestampMilliseconds { get; set; }
}
