/*
 * Describes the running app and three times for the document, in camel case such as "lastSaveAt".
 * What concerns the app is read from AppInfo at each access, while the times are 0 until set.
 */
using Lexaloo.App;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Game;

/// <summary>Who wrote the document last. Times are in milliseconds of Unix time.</summary>
[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
internal sealed class RemoteStorageWriter(AppInfo app)
{
    public string AppId => app.AppId;
    public LexaSKU Sku => app.Sku;
    public string BuildNumber => app.BuildNumber;
    public string BuildType => app.BuildType;
    public string BuildFullVersion => app.BuildFullVersion;
    public long LastChangeAt { get; set; }
    public long BadSaveAt { get; set; }
    public long LastSaveAt { get; set; }
}
