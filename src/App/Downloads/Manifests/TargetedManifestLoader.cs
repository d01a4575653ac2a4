using Brisko.DLC;
using Quondle.DLC;

namespace Lexaloo.App;

/// <summary>Takes no other manifest than the one that was asked for.</summary>
internal sealed class TargetedManifestLoader(
    string targetHash,
    FileRef persistentFileRef,
    FileRef tempFileRef,
    IFormatLogger? logger
) : ManifestLoader(persistentFileRef, tempFileRef, QuondleDLCInitHelper.ManifestUtil, logger)
{
    public override bool CanUseManifest(Manifest? manifest) =>
        manifest.GetIdentifierHash() == targetHash && base.CanUseManifest(manifest);
}
