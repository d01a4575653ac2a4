namespace Lexaloo.Store;

/// <summary>Gives frames, tile styles and the like, and knows the way to them.</summary>
public interface IThingSource
{
    /// <returns>None for what it doesn't give, or not now.</returns>
    Action? GetWayTo(string productId);
}
