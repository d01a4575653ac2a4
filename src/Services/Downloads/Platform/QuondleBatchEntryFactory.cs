/*
 * Makes a BatchEntry directly from the arguments, passing each on unchanged, including file
 * references that are null.
 */
using Brisko.DLC;

namespace Quondle.DLC;

public sealed class QuondleBatchEntryFactory : IBatchEntryFactory
{
    public BatchEntry CreateBatchEntry(
        ActiveFileTable activeFileTable,
        ManifestGroup group,
        ManifestFile file,
        FileRef? uncompressedFileRef,
        FileRef? compressedFileRef,
        FileRef? streamingAssetsFileRef,
        FileRef? cdnFileRef
    ) => new(activeFileTable, group, file, uncompressedFileRef, compressedFileRef, streamingAssetsFileRef, cdnFileRef);
}
