namespace Lexaloo.Ui;

/// <summary>What a hint says.</summary>
public sealed record LocalizationTooltipSettings
{
    public (string Package, string Key) Title { get; init; } = ("", "");

    public (string Package, string Key) Description { get; init; } = ("", "");

    public (string Package, string Key) CtaText { get; init; } = ("", "");

    public IReadOnlyDictionary<string, object?>? Replacements { get; init; }
}
