/*
 * Turns a query into a short link by posting it to the back end, and such a link back into its
 * query by asking for the code in its path.
 */
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Client.Gallery;

/// <summary>Short links that the back end keeps: whoever plays there can open them.</summary>
internal sealed class SampleLinks(IQSRService service, IReadOnlyObservable<bool> isReady)
    : HqxClient(service),
        ILinkService
{
    public const string Domain = "links.lexaloo.test";

    public IReadOnlyObservable<bool> IsReady => isReady;

    public async Task<string?> MakeShortLink(string query, DynamicLinkParameters parameters)
    {
        var answer = await Post<ShortLink>("links", new ShortLink { Query = query });
        return answer.ResponseValue is { Code: { } code } ? $"https://{Domain}/{code}" : null;
    }

    public async Task<string> Follow(string shortLink)
    {
        // The path /k7 asks for links/k7. When no query comes back, the link is returned
        // unchanged.
        var answer = await Get<ShortLink>($"links/{new Uri(shortLink).AbsolutePath.Trim('/')}");
        return answer.ResponseValue is { Query: { } query } ? $"?{query}" : shortLink;
    }
}
