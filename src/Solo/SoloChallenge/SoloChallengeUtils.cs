namespace Lexaloo.Solo;

public static class SoloChallengeUtils
{
    /// <returns>The tiles of a ladder that has its own; none where they are the usual ones.</returns>
    public static OverrideTileBagRuleData? CreateOverrideTileBagRuleFromChallengeModel(
        SoloChallengeModel? challengeModel,
        LocaleCode language
    )
    {
        if (challengeModel?.TileBags?.GetValueOrDefault($"{language}".ToLowerInvariant()) is not { } letters)
            return null;
        var bag = new Dictionary<string, int>();
        foreach (var letter in letters)
            if (!bag.TryAdd(letter.Text!, letter.Count))
                Log<SoloChallengeManager>.Error("Letter '{0}' already added to OverrideTileBagRuleData", letter.Text);
        return new() { TileBagInfo = bag };
    }
}
