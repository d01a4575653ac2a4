namespace Lexaloo.Game;

/// <summary>Says words aloud.</summary>
public interface IWordSpeaker
{
    /// <param name="key">By which the recording is found again.</param>
    /// <param name="address">Where it comes from the first time.</param>
    /// <returns>Whether there was something to hear.</returns>
    Task<bool> Say(string key, string? address);
}
