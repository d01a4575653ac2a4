using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.Core.Platform;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Client;

/// <summary>The game's texts, of which the loading screen needs some before there is anything else.</summary>
internal sealed class StartTexts
{
    private readonly FetchedTexts _fetched;
    private readonly LocaleSelector _locales = new();
    private readonly Translator _translator;
    private readonly LocalizationManager _manager;

    public StartTexts(IShippedFiles files, DeviceInfoBase device, IProtoDatabase database)
    {
        _fetched = new FetchedTexts(files);
        _translator = new Translator(new TranslatorSettings(_locales).In(_fetched), new LocalizationSettings());
        _manager = new LocalizationManager(_locales, _translator, device);
        _manager.RegisterLocales();
        _manager.LoadStartupStrings();
        LocUtils.Packages = new ClientPackages(_translator, _locales, database);
    }

    public void AddTo(Plenk.Builder kit)
    {
        kit.Set<LocaleSelectorBase>(_locales);
        kit.Set<TranslatorBase>(_translator);
        kit.Set(_manager);
        kit.Set(_fetched);
    }
}
