namespace Lightbox;

/// <summary>What happens where the content ends.</summary>
public enum ScrollMovement
{
    /// <summary>It follows the finger ever less, and springs back.</summary>
    Elastic,
    Clamped,
    Free,
}
