using System.Diagnostics.CodeAnalysis;

namespace Brisko.Core.QLogger;

/// <summary>What came of reading configuration lines: a whole configuration or the reason why there is none.</summary>
public sealed class LoadConfigResult
{
    public LoadConfigResult(Config config) => Config = config;

    public LoadConfigResult(QLoggerLoadError error) => Error = error;

    [MemberNotNullWhen(true, nameof(Config))]
    public bool IsSuccessful => Config != null;

    public QLoggerLoadError Error { get; } = QLoggerLoadError.None;

    public Config? Config { get; }
}
