using Lexaloo.Game;
using Lightbox;

namespace Lexaloo.Client;

/// <summary>A link that the program was started with, and the system's browser.</summary>
internal sealed class LinkPlatform(string? launchLink) : ILinkPlatform
{
    public string? LaunchLink => launchLink;

    public bool OpenOutside(Uri page) => Host.OpenAddress(page.AbsoluteUri);
}
