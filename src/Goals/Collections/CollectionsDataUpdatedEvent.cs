namespace Lexaloo.Goals;

/// <summary>The back end has told how collections stand.</summary>
public sealed record CollectionsDataUpdatedEvent(IReadOnlyCollection<CollectionModel> CollectionModels) : IEvent;
