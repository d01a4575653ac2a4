namespace Lexaloo.Common.Devices;

/// <summary>The on-screen keyboard of a platform that has one. Heights are pixels.</summary>
public interface ISoftKeyboard
{
    bool IsVisible { get; }

    /// <summary>Of the part of the app that nothing of the platform's covers.</summary>
    int VisibleHeight { get; }

    /// <summary>Of the platform's own input line above the keyboard.</summary>
    int InputHeight { get; }
}
