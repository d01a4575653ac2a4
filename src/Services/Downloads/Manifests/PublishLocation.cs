namespace Brisko.DLC;

public enum PublishLocation
{
    /// <summary>The file came with the app.</summary>
    Client = 0,

    Download = 1,

    /// <summary>The file isn't used any more.</summary>
    Obsolete = 2,
}
