using static Lexaloo.App.Counters;

namespace Lexaloo.People;

/// <summary>What is counted of the terms, on the title screen and in their dialog.</summary>
public static class TOSTaxonomy
{
    private const string WebUrl = "privacy_tos_weburl";

    public static void TrackTosView() => Count("TOS", "view", WebUrl, "viewed", "tos");

    public static void TrackAcceptButtonClicked() => Count("TOS", "accept", "clicked", "accept");

    /// <param name="link">"tos" or "privacy".</param>
    public static void TrackEulaURLClicked(string link) => Count("flows", "tos", WebUrl, "success", link);
}
