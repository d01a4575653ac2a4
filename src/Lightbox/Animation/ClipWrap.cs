namespace Lightbox;

/// <summary>What follows when a clip has run through.</summary>
public enum ClipWrap
{
    /// <summary>It stays at its end.</summary>
    Once,
    Loop,
    BackAndForth,
}
