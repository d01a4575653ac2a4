using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>What the shortcuts to texts need of the container.</summary>
public sealed class ClientPackages(Plenk kit) : IClientPackages
{
    public ITranslator Translator { get; } = kit.Get<TranslatorBase>();

    public LocaleSelectorBase LocaleSelector { get; } = kit.Get<LocaleSelectorBase>();

    public IProtoDatabase ProtoDB { get; } = kit.Get<IProtoDatabase>();
}
