using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>The text of a label has a place for each value that the label gives it, and gets one for each place.</summary>
internal sealed class ValuesInTexts(ContentPacker content) : ITemplateCheck
{
    public void Check(SceneObject template, TemplateFindings findings)
    {
        foreach (var label in template.Below<UILocLabelBinder>(inactive: true).Where(IsPlain))
        {
            var key = TemplateField.AllOf(label).First(static field => field.Member.Name == nameof(label.LocKey));
            foreach (var problem in ProblemsOf(label))
                findings.Error(label, key, problem);
        }
    }

    // Of others the view model chooses the text, or all values at once.
    private static bool IsPlain(UILocLabelBinder label) =>
        !label.LocKeyProperty.IsBound
        && !label.LocPackageProperty.IsBound
        && label.ReplacementsProperty == ""
        && label.Object.Get<UILocKeySwitchBinder>() is null;

    private IEnumerable<string> ProblemsOf(UILocLabelBinder label)
    {
        var package = label.LocPackage == "" ? LocMain.Package : label.LocPackage;
        if (content.PlacesIn(package, label.LocKey) is not { } places)
            return [];
        LocReplacement[] values =
        [
            .. label.Values.Select(static value => new LocReplacement { PropertyName = value }),
            .. label.BindProperties,
        ];
        return
        [
            .. from value in values
            where !value.Names.Intersect(places).Any()
            select $"the text {label.LocKey} has no place for {string.Join(" or ", value.Names.Select(InBraces))}",
            .. from place in places.Except(values.SelectMany(static value => value.Names))
            select $"the text {label.LocKey} gets no value for {InBraces(place)}",
        ];
    }

    private static string InBraces(string name) => $"{{{name}}}";
}
