using System.Numerics;

namespace Lightbox;

/// <summary>A finger on the screen, or one lifted in this frame.</summary>
/// <param name="TapCount">2 when it follows a tap at about the same place, and so on.</param>
public readonly record struct Touch(int Finger, Vector2 Position, Vector2 Delta, TouchPhase Phase, int TapCount)
{
    public bool IsLifted => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}
