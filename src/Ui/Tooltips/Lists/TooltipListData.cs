using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A line of a hint's list.</summary>
public sealed record TooltipListData(
    IAssetRef<Sprite>? Sprite,
    LocKey Text,
    IReadOnlyDictionary<string, object?>? Replacements = null
);
