using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>A message that the player has.</summary>
/// <param name="ConvMsgId">Its number in the channel; none while only this device knows it.</param>
[JsonObject(MemberSerialization.OptIn)]
public sealed record InboxMessageModel(
    [property: JsonProperty("data")] InboxMessageDataObject Data,
    [property: JsonProperty("convMsgId")] long? ConvMsgId
)
{
    public string Id => Data.Id ?? "";

    public InboxMessageType Type => Data.MsgType.Value;

    public string Title => Data.Title?.GetLocalizedString() ?? "";

    public string Message => Data.Message?.GetLocalizedString() ?? "";

    public string? ImageUrl => Data.ImageUrlData?.GetLocalizedString();

    public string? LocalImageKey => LocUtils.ChooseFromLocaleMap(Data.LocalImageKey);

    public string? BackgroundImageUrl => LocUtils.ChooseFromLocaleMap(Data.BackgroundImageUrl);

    /// <summary>0 when it doesn't end.</summary>
    public long End =>
        Data.EndTimestamp != 0 && Data.DisplayedEndTimestamp is >= 1 and var shown && shown < Data.EndTimestamp
            ? shown
            : Data.EndTimestamp;

    public bool HasEnded => End != 0 && End < TimeUtils.ServerUnixMS();

    /// <summary>What never ends has always begun. Our clock may be a moment behind that which says when.</summary>
    public bool IsBetweenStartAndEndTimestamps =>
        End == 0 || !HasEnded && Data.StartTimestamp <= TimeUtils.ServerUnixMS() + TimeUtils.MinuteInMillis;

    public bool IsAnnouncementTimeValid =>
        Data.IsAnnouncement
        && TimeUtils.ServerUnixMS() is var now
        && now >= Data.StartDateAnnouncement
        && now <= Data.EndDateAnnouncement;

    /// <summary>Whoever has read one has read the other, whenever each was written.</summary>
    public bool SaysTheSameAs(InboxMessageModel other) =>
        (Id, Title, Message, End) == (other.Id, other.Title, other.Message, other.End);
}
