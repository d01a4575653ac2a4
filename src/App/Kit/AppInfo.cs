using System.Globalization;
using System.Reflection;
using Brisko.Core.JsonUtil;
using Brisko.Core.Platform;

namespace Lexaloo.App;

/// <summary>
/// What this build is, and how it is known to the services that it uses; their ids, keys and addresses are empty where a
/// service doesn't exist.
/// </summary>
public sealed record AppInfo
{
    /// <summary>The path of the file below the assets.</summary>
    public const string File = "AppInfo.json";

    public string BranchName { get; init; } = "";
    public string CommitHash { get; init; } = "";
    public string BuildNumber { get; init; } = "dev";
    public string BuildType { get; init; } = "dev";

    /// <summary>Major and minor version; it reads as a number.</summary>
    public string BuildVersion { get; init; } = "99.99";

    public string BuildFullVersion { get; init; } = "99.99.00";
    public string AppType { get; init; } = "development";
    public Platform Platform { get; init; } = Platform.Android;
    public LexaSKU Sku { get; init; } = LexaSKU.Lexa3;

    /// <summary>The address of the back end. The local one's without it.</summary>
    public string ServerAddress { get; init; } = "";

    /// <summary>Of the real-time connection at that address.</summary>
    public int LinePort { get; init; } = 8890;

    /// <summary>Where words are looked up by remote procedures. The back end's own address without it.</summary>
    public string DictionaryServiceAddress { get; init; } = "";

    public string HqxServer { get; init; } = "hqx";
    public string PlaytestEnvironment { get; init; } = "";
    public string NetworkAccountServer { get; init; } = "networkaccount";
    public string GameType { get; init; } = "WordGame";
    public string HqxBundleNamePhone { get; init; } = "";
    public string HqxBundleNameTablet { get; init; } = "";

    public string AppId { get; init; } = "";
    public string MasterAppId { get; init; } = "";
    public string ExvoAppId { get; init; } = "";

    /// <summary>Which published content this build understands: none that was made for another one.</summary>
    public string DlcAppVersion
    {
        get => field ?? BuildFullVersion;
        init;
    }

    public string DlcBaseUrl { get; init; } = "";
    public int ClientDLCVersion { get; init; }
    public int ExternalClientDLCVersion { get; init; }
    public bool IsSecondaryContentClientVersioned { get; init; }

    /// <summary>The store signs purchases with its counterpart.</summary>
    public string GooglePlayPublicKey { get; init; } = "";

    /// <summary>Signs the catalogue of what is sold for money, so that damage to it shows.</summary>
    public string PurchaseSharedKey { get; init; } = "";

    public string FacebookAppId { get; init; } = "";
    public string DeeplinkDomain { get; init; } = "";

    /// <summary>Where e-mails lie that never leave this machine. None without a local back end.</summary>
    public string LettersFolder { get; init; } = "";

    /// <summary>Reports name the edition so.</summary>
    public string ShortSkuName =>
        Sku switch
        {
            LexaSKU.Lexa3 => "k3",
            LexaSKU.Lexa2 => "k2",
            LexaSKU.Lexa1 => "k1",
            _ => "",
        };

    /// <exception cref="FormatException">The text is no such description.</exception>
    /// <exception cref="ArgumentException">It names a platform or edition that there isn't.</exception>
    public static AppInfo Read(string json)
    {
        const BindingFlags AnyCase = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        var app = new AppInfo();
        // The first frame waits for this, and a serializer takes a tenth of that time to get ready.
        var fields = Json.Deserialize(json) as Dictionary<string, object?>;
        foreach (var (name, value) in fields ?? throw new FormatException($"{File} can't be read."))
        {
            if (typeof(AppInfo).GetProperty(name, AnyCase) is not { CanWrite: true, PropertyType: var type } property)
                continue;
            property.SetValue(
                app,
                type.IsEnum
                    ? Enum.Parse(type, $"{value}", ignoreCase: true)
                    : Convert.ChangeType(value, type, CultureInfo.InvariantCulture)
            );
        }
        return app;
    }
}
