using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>An introduction of several pages.</summary>
public sealed record FTUEDialogData(ProtoFTUEDialogConfig Config, IReadOnlyList<ProtoFTUEDialogContent> Pages)
{
    public FTUECallbacks Callbacks { get; init; } = new();

    /// <summary>For pages that a feature has made itself.</summary>
    public object? CustomData { get; init; }

    /// <summary>For the text of the main button.</summary>
    public IReadOnlyDictionary<string, object?>? ButtonReplacement { get; init; }
}
