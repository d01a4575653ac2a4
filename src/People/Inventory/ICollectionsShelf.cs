namespace Lexaloo.People;

/// <summary>Knows whether the player has collections to look at.</summary>
public interface ICollectionsShelf
{
    bool HasCollections { get; }
}
