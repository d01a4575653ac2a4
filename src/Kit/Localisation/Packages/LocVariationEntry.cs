namespace Brisko.Content.QLocalization;

/// <summary>Another form of a text, for replacements with these labels.</summary>
public sealed record LocVariationEntry(LocStringAttributes[] Attributes, LocText Text);
