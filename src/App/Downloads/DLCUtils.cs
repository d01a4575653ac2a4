using Brisko.DLC;
using Brisko.ProtoDB;
using Lexaloo.Wire;
using Quondle.DLC;

namespace Lexaloo.App;

public static class DLCUtils
{
    /// <summary>The content servers of a build. Content that doesn't belong to it alone has a place of its own.</summary>
    /// <param name="baseUrl">Of a server or a folder, with a slash at its end.</param>
    public static IReadOnlyDictionary<DLCContentType, FileSystem> ServersOf(AppInfo app, string baseUrl)
    {
        return Enum.GetValues<DLCContentType>()
            .ToDictionary(
                static type => type,
                FileSystem (type) =>
                    baseUrl.StartsWith("http", StringComparison.OrdinalIgnoreCase)
                        ? new HttpFileSystem(
                            baseUrl + PathOf(type),
                            timeoutForRequestsInMilliseconds: 100_000,
                            timeoutForReadWriteInMilliseconds: 5_000,
                            new FormatQLoggerAdapter()
                        )
                        : new StandardFileSystem(
                            baseUrl + PathOf(type),
                            allowCreatingFolders: false,
                            QuondleDLCInitHelper.GetFreeDiskSpace
                        )
            );

        string PathOf(DLCContentType type) =>
            type == DLCContentType.Primary ? $"{app.DlcAppVersion}/{app.Platform}"
            : app.IsSecondaryContentClientVersioned ? $"{app.DlcAppVersion}/{GetSecondaryPathName(type)}/{app.Platform}"
            : $"{GetSecondaryPathName(type)}/{app.ClientDLCVersion}/{app.Platform}";
    }

    /// <summary>Has content servers take no longer than the rows say, which the start has to fetch first.</summary>
    public static void LimitTime(IEnumerable<FileSystem> servers, IProtoDatabase rows)
    {
        foreach (var server in servers.OfType<HttpFileSystem>())
        {
            if (rows.GetSetting("dlc_timeout_for_requests_in_milliseconds") is { } forRequests)
                server.TimeoutForRequestsInMilliseconds = forRequests;
            if (rows.GetSetting("dlc_timeout_for_read_write_in_milliseconds") is { } forReading)
                server.TimeoutForReadWriteInMilliseconds = forReading;
        }
    }

    private static string GetSecondaryPathName(DLCContentType type) =>
        type == DLCContentType.Permanent ? "permanent" : "limitedtime";
}
