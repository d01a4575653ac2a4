using Brisko.Content.QLocalization;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Gallery;

/// <summary>
/// Has what a sample shows speak each language for a moment, and looks which texts have too little room then, and which hints
/// lie over something.
/// </summary>
internal static class Languages
{
    /// <summary>A line for each of both.</summary>
    public static string[] FindFaults(SampleStage sample)
    {
        var (texts, locales) = (LocUtils.Packages!.Translator, LocUtils.Packages.LocaleSelector);
        var own = locales.CurrentLocale.Code;
        var faults = new List<string>();
        foreach (var locale in Locales.ByLanguage.Values.Where(locale => locale != own))
        {
            ((TranslatorBase)texts).ReloadStrings(locales.GetLocale(locale));
            Speak(locale);
            faults.AddRange(
                sample.Stage.CutTexts.Concat(Hints.FindCovering(sample.Stage)).Select(fault => $"{locale}: {fault}")
            );
        }
        Speak(own);
        return [.. faults];

        void Speak(string locale)
        {
            locales.ChangeLocale(locale);
            foreach (var text in sample.Stage.Stage.Roots.SelectMany(static root => root.Below<UITextualBinderBase>()))
                text.ForceBind();
            foreach (
                var hint in sample.Stage.Stage.Roots.SelectMany(static root => root.Below<TooltipPositioningBinder>())
            )
                hint.ForceBind();
            sample.Stage.StandStill();
        }
    }
}
