namespace Lexaloo.App;

public interface IAssetRef : ILocatableRef
{
    /// <summary>Its address.</summary>
    string? Path { get; }
}

/// <summary>
/// An asset of a type. Whoever leaves open what it is loaded as, or doesn't know the engine, names it as an object: such
/// a reference serves for a sprite as well as for a texture.
/// </summary>
public interface IAssetRef<in T> : IAssetRef;
