using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Plenk.Services.Common;

namespace Lexaloo.App;

/// <summary>The way to the purchase back end, with a session of its own.</summary>
public sealed class ServiceClientLexaNetworkAppId(
    WebClientBase webClient,
    ServicesSettings settings,
    DeviceInfoBase deviceInfo
) : ServiceClient(webClient, settings, deviceInfo);
