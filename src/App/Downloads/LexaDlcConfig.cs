using Brisko.DLC;
using Lexaloo.Wire;
using Quondle.DLC;

namespace Lexaloo.App;

/// <summary>Where the game's content lies, and which of it is in use. Newer content gets a configuration of its own.</summary>
public sealed class LexaDlcConfig : DlcFrameworkConfig
{
    private static readonly FormatQLoggerAdapter Output = new();

    private readonly IReadOnlyDictionary<DLCContentType, FileSystem> _servers;

    /// <param name="store">Takes what is fetched.</param>
    /// <param name="shipped">What came with the game.</param>
    public LexaDlcConfig(FileSystem store, FileSystem shipped, IReadOnlyDictionary<DLCContentType, FileSystem> servers)
        : base(
            store,
            shipped,
            servers.GetValueOrDefault(DLCContentType.Primary),
            new MergedManifest(null, null, null),
            new ActiveFileTable(Output),
            Output,
            new PipelineFactory(QuondleDLCInitHelper.CompressorFactory, Output),
            new QuondleBatchEntryFactory(),
            threadAttachDetach: null,
            QuondleDLCInitHelper.CompressorFactory,
            QuondleDLCInitHelper.ArchiveFileFactory,
            LoggingMode.Verbose,
            isNetworkReachable: null
        ) => _servers = servers;

    private LexaDlcConfig(LexaDlcConfig other, MergedManifest manifest)
        : base(
            other.PersistentDataFileSystem,
            other.StreamingAssetsFileSystem,
            other.CdnFileSystem,
            manifest,
            other.ActiveFileTable,
            other.Logger,
            other.PipelineFactory,
            other.BatchEntryFactory,
            other.ThreadAttachDetach,
            other.CompressorFactory,
            other.ArchiveFileFactory,
            other.LogMode,
            other.IsNetworkReachable
        ) => _servers = other._servers;

    public MergedManifest Manifests => (MergedManifest)Manifest!;

    /// <summary>None for a type that no server has.</summary>
    public FileSystem? GetCdnFileSystem(DLCContentType contentType) => _servers.GetValueOrDefault(contentType);

    /// <summary>The same places with other content.</summary>
    public LexaDlcConfig With(MergedManifest manifests) => new(this, manifests);
}
