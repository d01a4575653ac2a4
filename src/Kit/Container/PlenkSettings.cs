namespace Brisko.Core;

/// <summary>Which app the container is built for.</summary>
public sealed record PlenkSettings(string AppId, string NetworkAppId, string AppVersion);
