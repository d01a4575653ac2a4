namespace Lexaloo.People;

/// <summary>Something that both players have achieved, and who is ahead.</summary>
public sealed record ComparedValue(LocKey Name, double? Mine, double? Theirs)
{
    public string MyText => Format(Mine);

    public string TheirText => AreTheirsAwaited ? "" : Format(Theirs);

    /// <summary>They aren't known yet, and may be none.</summary>
    public bool AreTheirsAwaited { get; init; }

    public bool AmIAhead => Mine > (Theirs ?? 0);

    public bool AreTheyAhead => Theirs > (Mine ?? 0);

    /// <summary>Games of a few moves have a best one, but no average.</summary>
    public static double? AverageOf(double points) => points == 0 ? null : points;

    private static string Format(double? value) =>
        value is { } number ? Math.Round(number).ToString("N0", StringFormatUtility.Culture) : "–";
}
