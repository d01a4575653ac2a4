namespace Lexaloo.People;

public sealed class EnabledLanguageScreenManagerModel
{
    /// <summary>The last new languages of which the player knows, or that are as old as the account.</summary>
    public double LastSeenVersion { get; set; }

    /// <summary>Once for each login it was looked at how old the account is.</summary>
    public bool CheckFirstTimeUser { get; set; }
}
