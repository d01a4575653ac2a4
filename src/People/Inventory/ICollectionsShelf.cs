namespace Lexaloo.People;

/// <summary>Knows whether the player has collections to look at, or may have as soon as they are told.</summary>
public interface ICollectionsShelf
{
    bool HasCollections { get; }
}
