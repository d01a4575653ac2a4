using Lexaloo.App;
using Lexaloo.Common.Enumerations;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Hands texts to other apps, and links that begin a game with the player.</summary>
public sealed class SharingManager : InjectableBase
{
    private readonly IPlatformSharingWrapper _platform;
    private readonly DynamicLinkManager _links;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly DialogManager _dialogs;
    private readonly string _source;
    private bool _isMakingLink;

    /// <param name="source">The device's system, by which those who come are counted.</param>
    public SharingManager(
        IPlatformSharingWrapper platform,
        DynamicLinkManager links,
        UserManager users,
        ConfigManager config,
        DialogManager dialogs,
        string source
    )
    {
        (_platform, _links, _users, _config, _dialogs, _source) = (platform, links, users, config, dialogs, source);
        Init(links, users, config, dialogs);
    }

    /// <summary>Without a service that makes links, nothing offers one.</summary>
    public bool CanShareLinks => _links.AreDynamicLinksAvailable;

    public void OpenNativeShareText(string text, string subject) => _platform.NativeShareText(text, subject);

    /// <summary>Shares a message with a link that begins a game with the player.</summary>
    /// <param name="campaign">By which those who come are counted.</param>
    /// <returns>Whether it was handed over. What hinders it is said.</returns>
    public async Task<bool> ShareLinkToPlayer(ShareMethod method, string campaign, string message, string subject)
    {
        if (_isMakingLink || _users.CurrentUser is not { } player)
            return false;
        _isMakingLink = true;
        string? link;
        try
        {
            link = await MakeLink(player, method, campaign).WrapWithLoadingPage(_dialogs);
        }
        finally
        {
            _isMakingLink = false;
        }
        // Nobody invites in the name of whoever has logged out.
        if (_users.CurrentUser != player)
            return false;
        if (string.IsNullOrEmpty(link))
        {
            _dialogs.SpawnStandardErrorDialog();
            return false;
        }
        var text = $"{message} {link}";
        if (method != ShareMethod.Mail)
            _platform.NativeShareText(text, subject);
        else if (!_platform.OpenEmailClient("", subject, text))
            _dialogs.SpawnStandardErrorDialog();
        return true;
    }

    private Task<string?> MakeLink(CurrentUserModel player, ShareMethod method, string campaign) =>
        _links.GenerateShortUrl(
            new DynamicLinkParameters(
                new Dictionary<string, string?>
                {
                    ["lx_action"] = "game",
                    ["lx_opponent_id"] = player.HqxId.ToString(),
                    ["lx_class"] = campaign,
                }
            )
            {
                Campaign = campaign,
                Medium = method.GetEnumStringValue(),
                Source = _source,
                SocialImageLink = _config.CurrentConfiguration.LexalooInviteImageURL,
            }
        );
}
