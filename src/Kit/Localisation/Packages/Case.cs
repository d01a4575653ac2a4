/*
 * Labels a grammatical case; values must fit the four bits of LocStringAttributes.CaseMask.
 */
namespace Brisko.Content.QLocalization;

public enum Case
{
    Accusative = 1,
    Nominative,
    Genitive,
    Dative,
    Instrumental,
    Vocative,
    Locative,
    Prepositional,
}
