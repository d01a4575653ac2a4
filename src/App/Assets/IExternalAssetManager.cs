namespace Lexaloo.App;

/// <summary>Knows where pictures are that aren't part of the game.</summary>
public interface IExternalAssetManager
{
    /// <summary>
    /// For what isn't where its kind usually is, or has changed. What isn't registered is looked for at the usual place.
    /// </summary>
    /// <param name="hqxIdentifier">As the back end's data names it.</param>
    /// <param name="urlAssetName">What to look for on the network, if that isn't the identifier.</param>
    /// <param name="urlOverride">The whole address, if the data carries one.</param>
    /// <returns>Whether it can be loaded now.</returns>
    bool RegisterAssetWithType(
        string hqxIdentifier,
        TextureAssetType type,
        int assetVersion = 1,
        string? urlAssetName = null,
        string? urlOverride = null
    );
}
