using Brisko.Content.QLocalization;
using Lexaloo.App;
using Lexaloo.Client.Gallery;
using Lexaloo.Common.Localisation;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Gallery;

/// <summary>Has what a sample shows speak each language for a moment, and looks which texts have too little room then.</summary>
internal static class Languages
{
    /// <summary>A line for each that is cut.</summary>
    public static string[] FindCut(SampleStage sample)
    {
        var (texts, locales) = (LocUtils.Packages!.Translator, LocUtils.Packages.LocaleSelector);
        var own = locales.CurrentLocale.Code;
        var cut = new List<string>();
        foreach (var locale in Locales.ByLanguage.Values.Where(locale => locale != own))
        {
            ((TranslatorBase)texts).ReloadStrings(locales.GetLocale(locale));
            Speak(locale);
            cut.AddRange(sample.Stage.CutTexts.Select(text => $"{locale}: {text}"));
        }
        Speak(own);
        return [.. cut];

        void Speak(string locale)
        {
            locales.ChangeLocale(locale);
            foreach (var text in sample.Stage.Stage.Roots.SelectMany(static root => root.Below<UITextualBinderBase>()))
                text.ForceBind();
            sample.Stage.StandStill();
        }
    }
}
