using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Storage;

/// <param name="BlobName">Goes into the address as it is, so it should hold no characters that mean something there.</param>
public sealed record BlobId(Pid UserId, string BlobName)
{
    public override string ToString() => $"[BlobId: UserId={UserId}, BlobName={BlobName}]";
}
