/*
 * Carries the locale that was current before LocaleSelector switched to another.
 */
namespace Brisko.Content.QLocalization;

public sealed class LocaleChangedEventArgs(Locale prevLocale) : EventArgs
{
    public Locale PrevLocale { get; } = prevLocale;
}
