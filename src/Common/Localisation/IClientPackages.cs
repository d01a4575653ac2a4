using Brisko.Content.QLocalization;
using Brisko.ProtoDB;

namespace Lexaloo.Common.Localisation;

/// <summary>What the shortcuts of <see cref="LocUtils"/> and <see cref="LocTimeUtils"/> need of the running app.</summary>
public interface IClientPackages
{
    ITranslator Translator { get; }

    LocaleSelectorBase LocaleSelector { get; }

    /// <summary>Knows the countries and states.</summary>
    IProtoDatabase ProtoDB { get; }
}
