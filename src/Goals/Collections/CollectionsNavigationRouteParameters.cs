namespace Lexaloo.Goals;

/// <summary>Which collection the screen shows.</summary>
public sealed class CollectionsNavigationRouteParameters(CollectionModel collection) : BasicNavigationRouteParameters
{
    public CollectionModel Collection => collection;
}
