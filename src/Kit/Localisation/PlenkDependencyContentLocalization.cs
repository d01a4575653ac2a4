/*
 * Registers how the container makes the parts of localisation. The locale selector goes into the
 * translator settings, these and the localisation settings go into the translator, and the
 * translator and the selector go into the formatter. Each factory asks the kit for what it needs.
 */
using Brisko.Core;
using Brisko.Core.QLogger;
using Brisko.Core.Util;

namespace Brisko.Content.QLocalization;

/// <summary>The localisation library. An app decorates the settings with where its package files are.</summary>
public sealed class PlenkDependencyContentLocalization : Plenk.Dependency<PlenkDependencyCoreUtil>
{
    public override void Init(Plenk.Builder plenkBuilder)
    {
        plenkBuilder.SetFactory(_ => new LocalizationSettings());
        plenkBuilder.SetFactory<LocaleSelectorBase>(_ => new LocaleSelector());
        plenkBuilder.SetFactory(kit => new TranslatorSettings(kit.Get<LocaleSelectorBase>()));
        plenkBuilder.SetFactory(CreateTranslator);
        plenkBuilder.SetFactory(kit => new LocaleFormatter(kit.Get<TranslatorBase>(), kit.Get<LocaleSelectorBase>()));
    }

    private static TranslatorBase CreateTranslator(Plenk.Initializer kit)
    {
        var settings = kit.Get<TranslatorSettings>();
        // FindResource alone decides the choice: settings that have just GetLocaleFiles still lead
        // to the no-op translator.
        if (settings.FindResource is not null)
            return new Translator(settings, kit.Get<LocalizationSettings>());
        Log<PlenkDependencyContentLocalization>.Warn(
            "FindResource function was not provided with TranslatorSettings for TranslatorBase initialization. No-op translator is substituted."
        );
        return new TranslatorNoOp(settings.LocaleSelector);
    }
}
