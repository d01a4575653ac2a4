/*
 * Labels a text's gender; values must fit the three bits of LocStringAttributes.GenderMask.
 */
namespace Brisko.Content.QLocalization;

public enum Gender
{
    Common = 1,
    Feminine,
    Masculine,
    Neuter,
}
