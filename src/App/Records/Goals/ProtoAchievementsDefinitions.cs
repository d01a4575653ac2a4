using Brisko.ProtoDB;

namespace Lexaloo.App;

[ProtoClass(135)]
public sealed class ProtoAchievementsDefinitions : ProtoData
{
    [ProtoMember(1)]
    public string[] TierNames { get; set; } = [];

    [ProtoMember(2)]
    public int[] LifetimeAchievementIds { get; set; } = [];

    [ProtoMember(3)]
    [Address(AddressKind.Picture)]
    public string[] GenreFrameImageNames { get; set; } = [];

    [ProtoMember(4)]
    [Address(AddressKind.Picture)]
    public string[] LevelEmblemNames { get; set; } = [];

    [ProtoMember(5)]
    public int AchievementDefinitionsFreshnessIntervalInSec { get; set; }

    [ProtoMember(6)]
    public int AchievementProgressFreshnessIntervalInSec { get; set; }

    [ProtoMember(7)]
    public int AchievementLevelFreshnessIntervalInSec { get; set; }
}
