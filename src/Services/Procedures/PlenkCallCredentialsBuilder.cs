/*
 * Makes call credentials that add the app's id to each call, and with it either the mark of
 * internal authentication or the session's token and network.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Grpc.Core;

namespace Brisko.Plenk.Grpc;

public static class PlenkCallCredentialsBuilder
{
    /// <summary>Signs each call as the container's client signs its requests at that moment.</summary>
    public static CallCredentials Build(Core.Plenk.Initializer initializer) =>
        CallCredentials.FromInterceptor(
            (_, metadata) =>
            {
                // Fetched within the callback, so a login after Build counts for the next call.
                var client = initializer.Get<ServiceClientBase>();
                metadata.Add("app-id", client.Settings.BriskoAppId);
                // Internal authentication goes before a session. With neither, only the app's id
                // is sent.
                if (client.HasInternalAuth)
                    metadata.Add("auth-type", "app");
                else if (client.Session is { HasToken: true } session)
                {
                    metadata.Add("Authorization", session.Token!);
                    metadata.Add("network-id", StringUtil.ToStringInvariant((int)session.Snid));
                }
                return Task.CompletedTask;
            }
        );
}
