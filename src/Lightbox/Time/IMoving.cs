namespace Lightbox;

/// <summary>A component that goes on by itself from frame to frame until it comes to rest.</summary>
internal interface IMoving
{
    /// <returns>False when it rests: it won't be called again before it joins anew.</returns>
    bool Move();
}
