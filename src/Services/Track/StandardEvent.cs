using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

/// <summary>Events that the back end knows from every app. Their time is in seconds, which is how it reads these.</summary>
internal static class StandardEvent
{
    /// <summary>In which the kit is written.</summary>
    public const string PlenkLanguage = "csharp";

    public const string PlenkVersion = "2024.2.0";

    /// <param name="name">Where it isn't the counter's.</param>
    public static TrackEvent Count(
        string counter,
        string? kingdom = null,
        long? value = null,
        string? phylum = null,
        string? family = null,
        string? genus = null,
        string? clazz = null,
        string? name = null,
        string version = "1.0.0"
    ) =>
        New($"count.{name ?? counter}", version)
            .Datum("counter", counter)
            .Datum("value", value)
            .In(new Taxonomy(kingdom, phylum, clazz, family, genus))
            .Build();

    public static TrackEventBuilder New(string name, string version = "1.0.0") =>
        new TrackEventBuilder(name, version).Datum("clientDeviceTs", TimeUtil.CurrentTimestamp());
}
