using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Storage;

/// <summary>Texts that the back end keeps for a player. Each has a version, with which two writers notice each other.</summary>
public abstract class StorageServiceBase
{
    /// <param name="ifCasDiffer">The version that the caller has; while it is the latest, no text is sent.</param>
    public abstract Task<Result<BlobData, StorageError>> GetBlob(BlobId blobId, BlobType type, Cas? ifCasDiffer = null);

    /// <param name="cas">The version that this text is made from; null for a text that is new.</param>
    /// <param name="ttl">How long the back end keeps the text, in its own unit; null for always.</param>
    /// <returns>The version of the text that now stands there.</returns>
    public abstract Task<Result<Cas, StorageError>> SaveBlob(
        BlobId blobId,
        string blobData,
        Cas? cas,
        bool isPrivate,
        long? ttl = null,
        bool createOnNull = true
    );
}
