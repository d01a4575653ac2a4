/*
 * Maps the id of a cheer to its text key and its two colours. The ids are the text keys
 * themselves, so one string serves for the lookup here and for the text on the screen.
 */
namespace Lexaloo.Events;

/// <summary>Knows how a prize is cheered. The back end says which cheer a card deserves.</summary>
public static class DedidAdozavCelebratoryMomentManager
{
    public const string BustLocKeyId = "dedid_adozav_celeb_moment_bust";
    public const string SafeFloor = "tower_banner_safe";
    public const string LastFloor = "tower_banner_top";

    /// <summary>
    /// Must stand above Moments: static fields are set in the order they are written, and Moments
    /// would otherwise take in a null.
    /// </summary>
    private static readonly CelebratoryMoment Great = new(
        "dedid_adozav_celeb_moment_great",
        new(0, 0, 255),
        new(51, 187, 245)
    );

    /// <summary>
    /// Each key may occur once; a duplicate makes ToDictionary throw when the class is first used.
    /// </summary>
    private static readonly Dictionary<string, CelebratoryMoment> Moments = new CelebratoryMoment[]
    {
        Great,
        new("dedid_adozav_celeb_moment_amazing", new(255, 165, 0), new(255, 235, 4)),
        new("dedid_adozav_celeb_moment_big", new(128, 0, 128), new(189, 21, 133)),
        new("dedid_adozav_celeb_moment_huge", new(255, 165, 0), new(245, 83, 191)),
        new("dedid_adozav_celeb_moment_incredible", new(0, 255, 0), new(0, 255, 255)),
        new("dedid_adozav_celeb_moment_fantastic", new(255, 0, 255), new(255, 0, 0)),
        new(BustLocKeyId, new(255, 0, 0), new(110, 8, 45)),
        new(SafeFloor, new(18, 138, 129), new(31, 185, 173)),
        new(LastFloor, new(217, 138, 27), new(248, 181, 60)),
    }.ToDictionary(static moment => moment.Key);

    /// <summary>
    /// An unknown id is logged and gets the great cheer, so the caller has something to show in any
    /// case.
    /// </summary>
    public static CelebratoryMoment Find(string id)
    {
        if (Moments.TryGetValue(id, out var moment))
            return moment;
        Log<CelebratoryMoment>.Error("No cheer is called {0}", id);
        return Great;
    }
}
