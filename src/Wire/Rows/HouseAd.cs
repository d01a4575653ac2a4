namespace Lexaloo.Wire;

/// <summary>An ad for something in the game. Its texts are called ad_ID_title and ad_ID_line.</summary>
public sealed class HouseAd : IBackendRow
{
    public string Id { get; set; } = "";

    /// <summary>The address of its picture. Without one it is a scene, which plays, and its title the word in it.</summary>
    public string? Picture { get; set; }

    /// <summary>Where a tap leads, as "?lx_action=navigate&amp;lx_screen=settings".</summary>
    public string Link { get; set; } = "";

    /// <summary>What it is for opens after so many moves.</summary>
    public int LeastMoves { get; set; }

    /// <summary>Addresses at which others count how often it is seen.</summary>
    public List<string> TrackingUrls { get; set; } = [];

    string IBackendRow.RowId => Id;

    string? IBackendRow.Problem =>
        Id == "" ? "the ad has no id"
        : Picture is not null && Link == "" ? $"the ad {Id} leads nowhere"
        : null;
}
