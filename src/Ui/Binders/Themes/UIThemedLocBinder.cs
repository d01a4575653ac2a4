using Brisko.Content.QLocalization;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a label take its text from the package of its feature's theme, where that has texts.</summary>
public sealed class UIThemedLocBinder : UIThemedBinderBase
{
    private (bool UsesProperty, string Package) _default;

    /// <summary>Without one, that beside it.</summary>
    [Set]
    public UILocLabelBinder? TargetBinder { get; set; }

    protected override void OnCreated()
    {
        base.OnCreated();
        TargetBinder ??= Object.Get<UILocLabelBinder>();
        if (TargetBinder is { } label)
            _default = (label.UsePackageProperty, label.LocPackage);
        else
            Log<UIThemedLocBinder>.Warn($"could not find a UILocBinder component on object: {Name}");
    }

    protected override void OnBind()
    {
        if (TargetBinder.OrNull() is not { } label)
            return;
        if (Theme?.ThemeKey is { } package && ModelRoot?.Plenk.Get<TranslatorBase>().Exists(package) == true)
            Show(label, (false, package));
        else if (FallbackBehavior == FallbackBehavior.SetDefault)
            Show(label, _default);
        else if (FallbackBehavior == FallbackBehavior.DisableTarget)
            Hide(label);
    }

    // Without a package a label would show its first value.
    private static void Hide(UILocLabelBinder label)
    {
        Show(label, (false, ""));
        label.TextValue = "";
    }

    private static void Show(UILocLabelBinder label, (bool UsesProperty, string Package) source)
    {
        (label.UsePackageProperty, label.LocPackage) = source;
        label.ForceBind();
    }
}
