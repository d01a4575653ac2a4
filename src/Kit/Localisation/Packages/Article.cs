/*
 * Labels a text's article; starts at 1 because LocStringAttributes reads 0 as absent.
 */
namespace Brisko.Content.QLocalization;

public enum Article
{
    Definite = 1,
    Indefinite,
    Construct,
}
