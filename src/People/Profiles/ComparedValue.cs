namespace Lexaloo.People;

/// <summary>Something that both players have achieved, and who is ahead.</summary>
public sealed record ComparedValue(LocKey Name, double Mine, double Theirs)
{
    public string MyText => Format(Mine);

    public string TheirText => Format(Theirs);

    public bool AmIAhead => Mine > Theirs;

    public bool AreTheyAhead => Theirs > Mine;

    private static string Format(double value) => Math.Round(value).ToString("N0", StringFormatUtility.Culture);
}
