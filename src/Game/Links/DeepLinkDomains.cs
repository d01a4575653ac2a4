using Brisko.ProtoDB;

namespace Lexaloo.Game;

/// <summary>The hosts whose links the game follows. One that isn't set has none.</summary>
public sealed class DeepLinkDomains(IProtoDatabase protoDatabase)
{
    /// <summary>Of links that stand for others.</summary>
    public string DynamicLink => Setting("DeepLinkDynamicDomain");

    /// <summary>Of links in mails, which lead to web pages.</summary>
    public string Mail => Setting("DeepLinkMailDomain");

    /// <summary>The domain itself, or one below it.</summary>
    public static bool IsOf(Uri link, string domain) =>
        domain.Length > 0
        && (
            link.Host.Equals(domain, StringComparison.OrdinalIgnoreCase)
            || link.Host.EndsWith("." + domain, StringComparison.OrdinalIgnoreCase)
        );

    private string Setting(string id) => protoDatabase.GetSetting(id)?.StringValue ?? "";
}
