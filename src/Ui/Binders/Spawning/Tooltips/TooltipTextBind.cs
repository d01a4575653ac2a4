using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One of the texts of a hint, written or named by the view model.</summary>
public sealed class TooltipTextBind
{
    [Set]
    public string LocPackage { get; set; } = "Main";

    [Set, TextKey]
    public string LocKey { get; set; } = "";

    [Set]
    public PropertyIndexPair LocPackageProperty { get; set; }

    /// <summary>Gives a key, or a <see cref="Common.Localisation.LocKey"/>.</summary>
    [Set]
    public PropertyIndexPair LocKeyProperty { get; set; }
}
