using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>How long a hint stays away once the player has closed it often.</summary>
[ProtoClass(542)]
public sealed class ProtoWatchToEarnPowerupsBackOffConfig : ProtoData
{
    [ProtoMember(1)]
    public int TimesPlayerHasDismissedTooltip { get; set; }

    [ProtoMember(2)]
    public int TimesToWaitUntilShowingTooltipAgain { get; set; }
}
