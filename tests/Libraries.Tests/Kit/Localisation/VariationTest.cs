using Brisko.Content.QLocalization;

namespace Lexaloo.Tests.Localisation;

public class VariationTest
{
    private static readonly LocStringAttributes None = new();
    private static readonly LocStringAttributes Singular = new() { Plural = Plural.Singular };
    private static readonly LocStringAttributes Few = new() { Plural = Plural.Few };
    private static readonly LocStringAttributes Many = new() { Plural = Plural.Plural };
    private static readonly LocStringAttributes Nominative = new() { Case = Case.Nominative };
    private static readonly LocStringAttributes Dative = new() { Case = Case.Dative };
    private static readonly LocStringAttributes She = new() { Gender = Gender.Feminine };
    private static readonly LocStringAttributes He = new() { Gender = Gender.Masculine };
    private static readonly LocStringAttributes The = new() { Article = Article.Definite };

    public static TheoryData<LocStringAttributes[], LocStringAttributes[][], int?> Choices =>
        new()
        {
            // The request, the labels of the forms, and the form that is chosen; none for the default.
            {
                [Few],
                [
                    [Many],
                    [Few],
                ],
                1
            },
            {
                [Few],
                [
                    [Many],
                ],
                0
            },
            {
                [Singular],
                [
                    [Many],
                ],
                null
            },
            {
                [None],
                [
                    [Nominative],
                ],
                0
            },
            {
                [None],
                [
                    [Dative],
                ],
                null
            },
            {
                [She],
                [
                    [None],
                ],
                0
            },
            {
                [She],
                [
                    [He],
                ],
                null
            },
            {
                [She],
                [
                    [None],
                    [She],
                ],
                1
            },
            {
                [She],
                [
                    [She],
                    [She],
                ],
                0
            },
            {
                [She],
                [
                    [She, She],
                ],
                null
            },
            // One mismatch is better than two, of whatever kind.
            {
                [She, The],
                [
                    [None, None],
                    [None, The],
                ],
                1
            },
            // Of single mismatches, that of the article is the smallest.
            {
                [new() { Gender = Gender.Feminine, Article = Article.Definite }],
                [
                    [The],
                    [She],
                ],
                1
            },
            // Selectors without a name.
            {
                [new(1 << 14)],
                [
                    [new(1 << 15)],
                    [new(1 << 14)],
                ],
                1
            },
        };

    [Theory]
    [MemberData(nameof(Choices))]
    public void The_closest_form_is_chosen(LocStringAttributes[] request, LocStringAttributes[][] forms, int? expected)
    {
        var text = new LocString
        {
            Value = "default",
            Variations = [.. forms.Select((labels, i) => new LocVariationEntry(labels, $"{i}"))],
        };
        Assert.Equal(
            $"{expected}",
            text.GetBestVariation(ignoreCase: false, request).ToString().Replace("default", "")
        );
    }

    [Fact]
    public void The_default_form_of_an_object_stands_for_one_of_it()
    {
        var aCat = new LocStringAttributes { Article = Article.Indefinite, Plural = Plural.Singular };
        var text = new LocString
        {
            Value = "a cat",
            Attributes = new() { IsObject = true },
            Variations = [new([aCat], "one cat"), new([None], "cat")],
        };
        Assert.Equal("a cat", text.GetBestVariation(false, [aCat]).ToString());
        Assert.Equal("cat", text.GetBestVariation(false, [aCat with { Article = Article.Definite }]).ToString());
    }

    [Fact]
    public void A_message_that_ignores_cases_asks_for_them()
    {
        var text = new LocString { Value = "", Variations = [new([Dative, None], "")] };
        LocStringAttributes[] request = [Nominative, Nominative];
        text.GetBestVariation(ignoreCase: true, request);
        Assert.Equal([Dative, None], request);
    }

    [Fact]
    public void Labels_lie_where_packages_have_them()
    {
        var labels = new LocStringAttributes
        {
            Gender = Gender.Masculine,
            Article = Article.Definite,
            Case = Case.Dative,
            Plural = Plural.Plural,
            IsPossessive = true,
        };
        Assert.Equal(0x288B, labels.Word);
        Assert.Equal(Case.Dative, labels.Case);
        Assert.Null((labels with { Case = null }).Case);
        Assert.Equal(
            labels with
            {
                Gender = Gender.Neuter,
                IsName = true,
            },
            labels.Merge(new() { Gender = Gender.Neuter, IsName = true })
        );
    }
}
