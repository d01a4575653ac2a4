namespace Brisko.Ads.Engine;

/// <summary>An ad that the app draws itself.</summary>
/// <param name="JsonPayload">What it shows.</param>
/// <param name="TrackClicked">To be told where the player has gone with it.</param>
/// <param name="TrackAndHandleClicked">Goes there, too.</param>
public sealed record CustomContent(
    string LineItemId,
    string SlotName,
    string JsonPayload,
    Action<string> TrackClicked,
    Action<string> TrackAndHandleClicked
);
