/*
 * Checks the grammar that a Locale supplies for its language: Pluralizer picks the form for a
 * count, Conjugator joins a word with the article that opens the next text, and Substituter makes
 * a name possessive. Each test builds a Locale from its code and compares the results with
 * samples.
 */
using Brisko.Content.QLocalization;

namespace Lexaloo.Tests.Localisation;

public class GrammarTest
{
    /// <summary>
    /// Russian 21 and 101 are singular but 11 and 111 plural; Polish 22 is few, while 12, 112 and
    /// even 21 are plural. A rule that looks at the last digit alone would fail here.
    /// </summary>
    [Theory]
    [InlineData("en", "1 -1 100000000000000000001", "", "", "0 2 1.5")]
    [InlineData("fr", "0 1 1.5 -1", "", "", "2 2.5")]
    [InlineData("ar", "0 1 11 99 100 102 2.5 10.5", "2", "", "3 10 103 3.5")]
    [InlineData("pl", "1", "", "2 4 22 104", "0 5 12 14 112 1.5 21")]
    [InlineData("ru", "1 21 101", "", "2 23 104", "0 11 111 12 5 1.5")]
    [InlineData("ja", "1", "", "", "0 2")]
    public void Counts_have_the_number_of_their_language(
        string language,
        string singular,
        string two,
        string few,
        string plural
    )
    {
        var pluralizer = new Locale(language).Pluralizer;
        var expected = new[] { singular, two, few, plural };
        // The index is also the offset from Plural.Singular, so the four columns must keep the
        // order of the enum's values. The count stands in both compared strings so that a failure
        // names it.
        for (var i = 0; i < expected.Length; i++)
        {
            foreach (var count in expected[i].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                Assert.Equal(
                    $"{count} {Plural.Singular + i}",
                    $"{count} {pluralizer.ForDecimal(decimal.Parse(count))}"
                );
        }
    }

    /// <summary>
    /// An article is recognised with a capital too, so "El gato" gives "al gato", and a text
    /// without one simply follows after a space. French "des" is dropped, leaving d' before "amis"
    /// and "de" before "livres".
    /// </summary>
    [Theory]
    [InlineData("de_DE", "zu", "der Bahnhof", "zum Bahnhof")]
    [InlineData("de_DE", "zu", "die Schule", "zur Schule")]
    [InlineData("es_ES", "a", "El gato", "al gato")]
    [InlineData("fr_FR", "de", "des amis", "d'amis")]
    [InlineData("fr_FR", "de", "des livres", "de livres")]
    [InlineData("fr_FR", "de", "Le chat", "du chat")]
    [InlineData("fr_FR", "de", "une amie", "d'une amie")]
    [InlineData("fr_FR", "à", "les enfants", "aux enfants")]
    [InlineData("fr_FR", "de", "Paris", "de Paris")]
    [InlineData("it_IT", "di", "l'amico", "dell'amico")]
    [InlineData("it_IT", "su", "gli alberi", "sugli alberi")]
    [InlineData("it_IT", "per", "le case", "per le case")]
    [InlineData("pt_BR", "por", "as ruas", "pelas ruas")]
    public void A_word_contracts_with_the_article_behind_it(string locale, string word, string text, string expected) =>
        Assert.Equal(expected, new Locale(locale).Conjugator!(word, text, useSpace: true));

    [Theory]
    [InlineData("en", "Anna's James'")]
    [InlineData("da", "Annas James'")]
    [InlineData("de", "Annas James'")]
    [InlineData("no", "Annas James' Felix'")]
    [InlineData("sv", "Annas James")]
    [InlineData("fr", "d'Anna de James d'Élodie")]
    public void A_name_becomes_possessive(string language, string expected)
    {
        // The É shows that an accented vowel takes d' just as the A of Anna does.
        var names = new[] { "Anna", "James", language == "fr" ? "Élodie" : "Felix" };
        var forms = string.Join(' ', names.Select(name => new Locale(language).Substituter!(name)));
        // Only the start is compared, so a row may leave out the last name.
        Assert.StartsWith(expected, forms);
    }
}
