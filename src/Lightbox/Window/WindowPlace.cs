namespace Lightbox;

/// <summary>Where a window lies on the desktop, without its borders, or a screen; y grows downward.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height)
{
    /// <summary>It fills the screen now. The place is the one that it goes back to.</summary>
    public bool IsMaximized { get; init; }

    public bool LiesIn(WindowPlace screen) =>
        X >= screen.X
        && Y >= screen.Y
        && (long)X + Width <= (long)screen.X + screen.Width
        && (long)Y + Height <= (long)screen.Y + screen.Height;
}
