using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>An introduction of one page with up to three pictures.</summary>
public sealed record FTUESinglePanelData(ProtoSinglePanelFTUEDialog Texts)
{
    public FTUECallbacks Callbacks { get; init; } = new();

    public IReadOnlyDictionary<string, object?>? Replacements { get; init; }
}
