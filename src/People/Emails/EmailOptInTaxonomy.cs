namespace Lexaloo.People;

/// <summary>What is counted of the question whether the player wants news by mail.</summary>
public static class EmailOptInTaxonomy
{
    public static void TrackEmailOptInShown() => Track("viewed");

    public static void TrackPlayerOptedInToEmail() => Track("opted_in");

    public static void TrackPlayerClosedEmailOptIn() => Track("closed");

    private static void Track(string what) => Counters.Count("flows", "popup", "email_opt_in", what);
}
