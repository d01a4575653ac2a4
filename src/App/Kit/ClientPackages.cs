/*
 * Bundles a translator, a locale selector and a database, taken from the kit or given singly, for
 * code that wants an IClientPackages.
 */
using Brisko.Content.QLocalization;
using Brisko.Core;
using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>What the shortcuts to texts need.</summary>
public sealed record ClientPackages(ITranslator Translator, LocaleSelectorBase LocaleSelector, IProtoDatabase ProtoDB)
    : IClientPackages
{
    public ClientPackages(Plenk kit)
        : this(kit.Get<TranslatorBase>(), kit.Get<LocaleSelectorBase>(), kit.Get<IProtoDatabase>()) { }
}
