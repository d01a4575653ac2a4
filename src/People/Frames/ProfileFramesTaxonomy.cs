/*
 * Sends the usage counts of the frames dialog through Counters.Count. Its methods keep no state;
 * ProfileFramesViewModel calls them when it opens and on two of its buttons, and the equip press
 * sends two counts.
 */
namespace Lexaloo.People;

/// <summary>What is counted of the screen with the frames.</summary>
public static class ProfileFramesTaxonomy
{
    private const string Frames = "profile_frames";
    private const string Screen = "profile_frames_screen";

    public static void TrackScreenViewed() => Counters.Count("flows", Frames, Screen, "viewed");

    public static void TrackHowItWorksPressed() => Counters.Count("flows", Frames, Screen, "clicked", "info");

    public static void TrackEquipButtonPressed()
    {
        Counters.Count(Frames, "equip", "profile_frame_changed", "clicked", Frames);
        Counters.Count("click", Frames, Screen, "changed", "profile_frame_id");
    }
}
