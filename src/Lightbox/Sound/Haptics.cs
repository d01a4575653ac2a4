namespace Lightbox;

/// <summary>Short vibrations that the player feels. This machine has none, so they are only logged.</summary>
public static class Haptics
{
    /// <param name="feedback">The system's name for it, such as "impactLight".</param>
    public static void Play(string feedback) => HostLog.Info($"Nothing here can vibrate for {feedback}");
}
