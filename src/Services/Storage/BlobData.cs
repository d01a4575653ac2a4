using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Storage;

/// <param name="Blob">Empty when it has not changed.</param>
public sealed record BlobData(string Blob, Cas Cas, bool IsBlobChanged = true);
