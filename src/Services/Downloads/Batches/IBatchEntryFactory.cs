/*
 * Lets the configuration decide which kind of BatchEntry a batch holds; Batch.AddFile calls it for
 * each new file.
 */
namespace Brisko.DLC;

public interface IBatchEntryFactory
{
    BatchEntry CreateBatchEntry(
        ActiveFileTable activeFileTable,
        ManifestGroup group,
        ManifestFile file,
        FileRef? uncompressedFileRef,
        FileRef? compressedFileRef,
        FileRef? streamingAssetsFileRef,
        FileRef? cdnFileRef
    );
}
