/*
 * Builds events of the older kinds and hands them to LogEvent, which a subclass implements. The
 * public methods list their members as pairs of key and value, and LogCall drops those that are
 * null or empty text. Where a member must be sent even though it is unknown, the Nothing marker
 * stands in the list and becomes a JSON null. Methods with a mandatory text check it first and
 * return a shared error without logging anything.
 */
using System.Globalization;
using Brisko.Core.ErrorHandling;
using Brisko.Core.Util;

namespace Brisko.Plenk.Services.Track;

// The older kinds of events, each with members of its own. What isn't known is left out.
public abstract partial class TrackServiceBase
{
    // Told also when it isn't known.
    private static readonly object Nothing = new();

    /// <summary>
    /// Already completed, so the same task can be returned for each refused call and awaited any
    /// number of times.
    /// </summary>
    private static readonly Task<Result> Refused = Task.FromResult(Result.Error(null, "Precondition failed"));

    /// <summary>
    /// A missing value is still sent, as null, while the other optional members disappear when they
    /// are null. False and 0 are sent, since they are neither null nor empty text. The tag travels
    /// on the event, outside its members, and HeartbeatStat makes TrackServiceJson fill in the
    /// phylum when it writes a batch.
    /// </summary>
    public Task<Result> LogCount(
        string counter,
        long? value = null,
        Taxonomy? taxonomy = null,
        string? attribute = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? overrideFromTime = null,
        string? overrideAppId = null,
        TrackCallTag tag = TrackCallTag.None
    ) =>
        !Preconditions.NotNullOrEmpty(counter, nameof(counter))
            ? Refused
            : LogCall(
                "count",
                [
                    ("counter", counter),
                    ("clientDeviceTs", Milliseconds(overrideFromTime ?? TimeUtil.CurrentDateTime())),
                    ("value", value ?? Nothing),
                    ("attribute", attribute),
                    ("sampleByUser", sampleByUser),
                    ("sampleRate", sampleRate),
                    ("overrideAppId", overrideAppId),
                    .. Levels(taxonomy),
                ],
                tag
            );

    /// <summary>
    /// Without clientDeviceTs the event carries the time of the call, not endTs. The activeTime is
    /// a point in time like the other two and is left out when null.
    /// </summary>
    public Task<Result> LogSession(
        DateTime startTs,
        DateTime endTs,
        DateTime? activeTime = null,
        Taxonomy? taxonomy = null,
        string? attribute1 = null,
        DateTime? clientDeviceTs = null
    ) =>
        LogCall(
            "session",
            [
                ("startTs", Milliseconds(startTs)),
                ("endTs", Milliseconds(endTs)),
                DeviceTime(clientDeviceTs),
                ("attribute1", attribute1),
                ("activeTime", Milliseconds(activeTime)),
                .. Levels(taxonomy),
            ]
        );

    /// <summary>The player is there.</summary>
    /// <param name="channel">How he logs in.</param>
    public Task<Result> LogVisit(bool isActive, string channel) =>
        LogCall("visit", [DeviceTime(null), ("channel", channel), ("isActive", isActive)]);

    /// <inheritdoc cref="LogVisit"/>
    public Task<Result> LogInstall(string channel, DateTime overrideFromTime) =>
        LogCall("install", [("channel", channel), DeviceTime(overrideFromTime)]);

    /// <param name="kingdom">Which language it is.</param>
    public Task<Result> LogLanguage(string language, string kingdom) =>
        !Preconditions.NotNullOrEmpty(language, nameof(language))
            ? Refused
            : LogCall(
                "language",
                [("language", language), DeviceTime(null), ("isChanged", false), ("kingdom", kingdom)]
            );

    /// <summary>Nothing but the language is known of a player.</summary>
    public Task<Result> LogDemographic(string locale) =>
        LogCall(
            "demographic",
            [
                ("age", 0),
                ("firstName", Nothing),
                ("lastName", Nothing),
                ("userName", Nothing),
                ("gender", "unknown"),
                ("email", Nothing),
                ("locale", locale),
                ("timezone", Nothing),
                DeviceTime(null),
            ]
        );

    /// <summary>Says that two things belong together.</summary>
    public Task<Result> LogAssociate(
        string attribute,
        string? value1 = null,
        Taxonomy? taxonomy = null,
        long? value2 = null,
        long? value3 = null,
        string? value4 = null,
        DateTime? clientDeviceTs = null,
        Snid? overrideSnid = null,
        Vrid? vrid = null
    ) =>
        !Preconditions.NotNullOrEmpty(attribute, nameof(attribute))
            ? Refused
            : LogCall(
                "associate",
                [
                    ("attribute", attribute),
                    ("value1", value1 ?? Nothing),
                    DeviceTime(clientDeviceTs),
                    .. Levels(taxonomy),
                    ("value2", value2),
                    ("value3", value3),
                    ("value4", value4),
                    ("overrideSnid", Text((int?)overrideSnid)),
                    ("vrid", vrid?.Value),
                ]
            );

    /// <summary>
    /// A null value is sent as null, but an empty one is left out, because LogCall drops empty text
    /// and only null is replaced by the marker.
    /// </summary>
    public Task<Result> LogMilestone(string milestone, string? value, DateTime? clientDeviceTs = null) =>
        !Preconditions.NotNullOrEmpty(milestone, nameof(milestone))
            ? Refused
            : LogCall("milestone", [("milestone", milestone), ("value", value ?? Nothing), DeviceTime(clientDeviceTs)]);

    /// <summary>A player has come by a message.</summary>
    public Task<Result> LogMessageClick(MessageClick click, DateTime? clientDeviceTs = null) =>
        LogCall(
            "messageClick",
            [
                DeviceTime(clientDeviceTs),
                ("sendKey", click.SendKey),
                ("overrideChannel", click.Channel),
                ("overrideKey1", click.Category),
                ("overrideKey2", click.Subcategory),
                ("overrideKey3", click.Creative),
                ("clickType1", click.ClickType),
                ("clickType2", click.ClickSubtype),
                ("clickType3", click.ClickSubtype2),
                ("overrideFromVrid", click.Sender?.Value),
                ("overrideFamily", click.Family),
                ("overrideGenus", click.Genus),
            ]
        );

    /// <summary>
    /// Falls back to the time of the call, so the member is present in each event that uses it. An
    /// event that waits in a queue therefore still tells when it happened rather than when it was
    /// sent.
    /// </summary>
    private static (string, object?) DeviceTime(DateTime? time) =>
        ("clientDeviceTs", Milliseconds(time ?? TimeUtil.CurrentDateTime()));

    /// <summary>
    /// Null stays null, which lets LogCall leave the member out.
    /// </summary>
    private static long? Milliseconds(DateTime? time) =>
        time is { } known ? TimeUtil.DateTimeToMillisecondsTimeStampAsLong(known) : null;

    /// <summary>
    /// The invariant culture keeps the digits and sign the same whatever language the device is set
    /// to. Null stays null here too.
    /// </summary>
    private static string? Text(int? number) => number?.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Returns five pairs even without a taxonomy; their values are then null and LogCall drops
    /// them. A taxonomy with just a kingdom and a genus adds two members.
    /// </summary>
    private static (string, object?)[] Levels(Taxonomy? taxonomy) =>
        [
            ("kingdom", taxonomy?.Kingdom),
            ("phylum", taxonomy?.Phylum),
            ("class", taxonomy?.Clazz),
            ("family", taxonomy?.Family),
            ("genus", taxonomy?.Genus),
        ];

    /// <summary>
    /// Keys must differ from one another, because the dictionary in TrackEvent throws on a repeated
    /// key. The members keep the order in which the caller lists them.
    /// </summary>
    private Task<Result> LogCall(
        string type,
        ReadOnlySpan<(string Key, object? Value)> members,
        TrackCallTag tag = TrackCallTag.None
    )
    {
        // The marker is compared by reference and is private to this class, so no caller's value
        // can be mistaken for it. For example, LogMilestone("m", null) yields milestone "m", value
        // null and the device time, whereas with "" as its value it yields just the milestone and
        // the time.
        var data = new List<KeyValuePair<string, object?>>(members.Length);
        foreach (var (key, value) in members)
            if (value is not (null or ""))
                data.Add(new(key, value == Nothing ? null : value));
        // Setting the tag, even to None, is what makes this an event of the older kind:
        // StructureType, TrackJobSerializer and TrackServiceJson tell the kinds apart by whether
        // the tag is null. The type serves as the name, and the version stays empty.
        return LogEvent(new TrackEvent(type, "", data) { CallTag = tag });
    }
}
