using System.Globalization;

namespace Brisko.Content.QLocalization;

/// <summary>The words of a language that contract with an article behind them, as "de" and "le" give "du".</summary>
/// <param name="rows">
/// An article and its pairs "word=form", or "word=form/other" where the form depends on a vowel behind the article.
/// </param>
internal sealed class Contractions(string culture, params (string Article, string Forms)[] rows)
{
    private readonly CultureInfo _culture = new(culture);
    private readonly Row[] _table = [.. rows.Select(row => new Row(row.Article, row.Forms))];

    public string Join(string antecedent, string replacement, bool useSpace)
    {
        var row = _table.FirstOrDefault(row => replacement.StartsWith(row.Start, StringComparison.OrdinalIgnoreCase));
        if (row is null || !row.Forms.TryGetValue(antecedent.ToLower(_culture), out var forms))
            return useSpace ? $"{antecedent} {replacement}" : antecedent + replacement;
        var rest = replacement[row.Start.Length..];
        var form = FrenchVowels.Start(rest.AsSpan().TrimStart()) ? forms.BeforeVowel : forms.Otherwise;
        return form.EndsWith('\'') ? form + rest : $"{form} {rest}";
    }

    private sealed class Row(string article, string forms)
    {
        public string Start { get; } = article.EndsWith('\'') ? article : article + " ";

        public Dictionary<string, (string BeforeVowel, string Otherwise)> Forms { get; } =
            forms
                .Split(' ')
                .Select(pair => pair.Split('=', '/'))
                .ToDictionary(parts => parts[0], parts => (parts[1], parts[^1]));
    }
}
