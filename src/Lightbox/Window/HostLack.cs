namespace Lightbox;

/// <summary>What a machine lacks for the app.</summary>
public enum HostLack
{
    Other,

    /// <summary>A library of the system.</summary>
    Library,

    /// <summary>A screen, or something that draws on it.</summary>
    Display,

    /// <summary>The app's own files.</summary>
    Content,
}
