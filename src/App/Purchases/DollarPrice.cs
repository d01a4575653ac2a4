using System.Globalization;
using Lexaloo.Common.Localisation;

namespace Lexaloo.App;

/// <summary>Writes prices that no store has written yet as the player's language does: $9.99, or 9,99 $.</summary>
public static class DollarPrice
{
    public static string Write(decimal amount) =>
        LocUtils.Packages is { } game
            ? game.Translator.T(
                "CurrencyFormats",
                "currency.dollarSignFormat",
                amount.ToString("N2", game.LocaleSelector.CurrentLocale.Culture)
            )
            : $"${amount.ToString("N2", CultureInfo.InvariantCulture)}";
}
