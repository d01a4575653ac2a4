/*
 * Turns what happens on a news page, its buttons, sounds and videos into calls of Counters.Count
 * with fixed names, so that callers pass only what varies. All methods but the purchase one add
 * the id from Page.
 */
namespace Lexaloo.People;

/// <summary>What is counted of the news.</summary>
public static class CommsCenterTaxonomy
{
    private const string Screen = "comms_screen";

    /// <summary>
    /// Read at each count, so it names the page opened last at that moment. It is null when there
    /// is no ModelRoot.
    /// </summary>
    private static string? Page => ModelRoot.Instance?.CommsCenterUIManager.DisplayedFeatureId;

    public static void CommsScreenOpened() => Counters.Count(Screen, "click", "opened", "comms_cell", Page);

    public static void CommsScreenLoadComplete() => Counters.Count(Screen, "load_complete", family: Page);

    /// <param name="action">Where the button led.</param>
    public static void CommsButtonModulePressed(string action, string? module) =>
        Counters.Count(Screen, "click", "cta_button", action, Page, module);

    /// <summary>
    /// The caller names the page, because a pressed card counts here too, and then Page would still
    /// be that of an earlier visit.
    /// </summary>
    public static void CommsButtonParseAndTrackPurchaseDeeplink(string counter, string? page, string? package) =>
        Counters.Count(counter, "purchase", "cta_button", family: page, genus: package);

    public static void CommsDefinitionSoundButtonPressed(string? module) =>
        Counters.Count(Screen, "click", "sound_button", "wotd", Page, module);

    public static void CommsVideoStartedViewing(string? module) =>
        Counters.Count(Screen, "view", clazz: "video", family: Page, genus: module);

    /// <param name="playCount">How often the player has pressed its button.</param>
    public static void CommsVideoPlayedPress(string? module, int playCount) =>
        Counters.Count(Screen, "click", "play_button", "video", Page, module, playCount);

    public static void CommsVideoPausePressed(string? module, int playCount) =>
        Counters.Count(Screen, "click", "pause_button", "video", Page, module, playCount);

    /// <summary>
    /// The play count is 0 as long as the film runs by itself, since only presses raise it.
    /// </summary>
    public static void CommsVideoProgress(string? module, int playCount, int quartile) =>
        Counters.Count(Screen, "quartile_complete", $"{quartile}", "video", Page, module, playCount);
}
