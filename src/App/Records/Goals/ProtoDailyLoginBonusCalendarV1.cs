using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>What the player gets for coming back day after day.</summary>
[ProtoClass(131)]
public sealed class ProtoDailyLoginBonusCalendarV1 : ProtoData
{
    [ProtoMember(1)]
    [StoredOnly]
    public string[] Locales { get; set; } = [];

    [ProtoMember(2)]
    [StoredOnly]
    public string? CalendarName { get; set; }

    [ProtoMember(3)]
    public int LastOfficialDay { get; set; }

    [ProtoMember(4)]
    public ProtoDailyLoginBonusCalendarDayV1[] CalendarDays { get; set; } = [];
}
