using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>Makes links that players share, and follows those that stand for others.</summary>
public sealed class DynamicLinkManager : InjectableBase, IDeepLinkURLPreprocessor
{
    /// <summary>As long as the start waits for a link.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(8);

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly ExvoManager _experiments;
    private readonly DeepLinkDomains _domains;
    private readonly ILinkService? _dynamicLinks;
    private readonly ILinkService? _oneLinks;
    private Task<string?>? _making;

    /// <param name="dynamicLinks">None on most machines.</param>
    /// <param name="oneLinks">Made by the service that tells who brought a player; none on most machines.</param>
    public DynamicLinkManager(
        DeepLinkManager links,
        ExvoManager experiments,
        ILinkService? dynamicLinks,
        ILinkService? oneLinks
    )
    {
        (_experiments, _domains) = (experiments, links.Domains);
        (_dynamicLinks, _oneLinks) = (dynamicLinks, oneLinks);
        links.RegisterDeepLinkURLPreprocessor(this);
        Init(experiments);
    }

    /// <summary>Without it nothing offers to share a link.</summary>
    public bool AreDynamicLinksAvailable => Service is { IsReady.Value: true };

    private bool IsOneLinkEnabled => _experiments.IsOn(ExvoOptimizations.RevampedInviteCode, "onelink_enabled");

    private ILinkService? Service => IsOneLinkEnabled ? _oneLinks : _dynamicLinks;

    /// <returns>None when there is no link. Who asks while one is made gets that.</returns>
    public Task<string?> GenerateShortUrl(DynamicLinkParameters parameters)
    {
        if (parameters.Parameters.Count == 0 || !AreDynamicLinksAvailable)
            return Task.FromResult<string?>(null);
        if (_making is not { IsCompleted: false })
            _making = Make(parameters);
        return _making;
    }

    public async Task<string> PreprocessDeepLinkURL(string url)
    {
        if (_dynamicLinks is null || !IsDynamicLink(url))
            return url;
        try
        {
            var following = _dynamicLinks.Follow(url);
            await Task.WhenAny(following, TaskUtil.Delay(LongestWait));
            return following.IsCompleted ? await following : url;
        }
        catch (Exception e)
        {
            Log<DynamicLinkManager>.Error(e, "Nobody knows where the link {0} leads", url);
            return url;
        }
    }

    /// <summary>Whether it stands for another one. A page in between names the link itself.</summary>
    public bool IsDynamicLink(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var page))
            return false;
        var inner = UriUtils.SplitQuery(page.Query.TrimStart('?')).FirstOrDefault(static pair => pair.Key == "a").Value;
        return DeepLinkDomains.IsOf(
            Uri.TryCreate(Uri.UnescapeDataString(inner ?? ""), UriKind.Absolute, out var named) ? named : page,
            _domains.DynamicLink
        );
    }

    private async Task<string?> Make(DynamicLinkParameters parameters)
    {
        var query = parameters
            .Parameters.Where(static pair => pair.Value is not null)
            .Select(static pair => $"{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value!)}")
            .ToList();
        // By it those who come are counted.
        if (string.IsNullOrEmpty(parameters.Parameters.GetValueOrDefault("lx_phylum")))
            query.Add(IsOneLinkEnabled ? "lx_phylum=oneLink" : "lx_phylum=dynamicLink");
        try
        {
            var making = Service!.MakeShortLink(string.Join('&', query), parameters);
            await Task.WhenAny(making, TaskUtil.Delay(Patience));
            return making.IsCompleted ? await making : null;
        }
        catch (Exception e)
        {
            Log<DynamicLinkManager>.Error(e, "There is no link to share");
            return null;
        }
    }
}
