using Lexaloo.App;

namespace Lexaloo.People;

/// <summary>What is counted of players who are kept from others, and others from them.</summary>
public static class PlayerSafetyTaxonomy
{
    public static void TrackPlayerSafetyBannedPlayerDialogContinue() => TrackPlayerSafetyBannedPlayerDialog("continue");

    public static void TrackPlayerSafetyBannedPlayerDialogTosClicked() =>
        TrackPlayerSafetyBannedPlayerDialog("TOS_click");

    private static void TrackPlayerSafetyBannedPlayerDialog(string action) =>
        ModelRoot
            .Instance?.Find<IAnalyticsManager>()
            ?.LogCounterEvent("player_safety", kingdom: "banned_player_dialog", phylum: "on_launch", clazz: action);
}
