/*
 * Numbers the plural labels from 1, since 0 means no label.
 */
namespace Brisko.Content.QLocalization;

public enum Plural
{
    Singular = 1,
    Two,
    Few,
    Plural,
}
