using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>Links that the program was started with, the first time or later, and the system's browser.</summary>
internal sealed class LinkPlatform(string? launchLink) : ILinkPlatform
{
    public event Action<string>? LinkOpened;

    public string? LaunchLink { get; private set; } = launchLink;

    /// <summary>Before the game listens, the last one counts.</summary>
    public void Open(string link)
    {
        if (LinkOpened is null)
            LaunchLink = link;
        else
            LinkOpened(link);
    }

    public bool OpenOutside(Uri page) => Host.OpenAddress(page.AbsoluteUri);
}
