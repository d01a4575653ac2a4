/*
 * Holds the ids by which computer players are told from people. The configuration gives the
 * practice partners and celebribots, the settings in the database give the rest, and each Update
 * replaces its own share alone. As the object is changed in place, users who hold it are judged by
 * the new ids at once.
 */
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Configuration;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Game;

/// <summary>Which players are computers, and of which kind. All players share one.</summary>
public sealed class UserFlavor
{
    public HqxId SoloSeriesBotUserId { get; private set; }
    public HqxId PracticeModeBotId { get; private set; }
    public IReadOnlyCollection<HqxId> PracticePartnerBotIds { get; private set; } = [];
    public IReadOnlyCollection<HqxId> OpenPracticePartnerBotIds { get; private set; } = [];
    public IReadOnlyCollection<HqxId> CelebribotIds { get; private set; } = [];
    public IReadOnlyCollection<HqxId> BotIds { get; private set; } = [];

    public void Update(ConfigModel settings)
    {
        PracticePartnerBotIds = settings.PracticePartnerBotIds;
        OpenPracticePartnerBotIds = settings.OpenPracticePartnerBotIds;
        CelebribotIds = settings.CelebribotIds;
    }

    public void Update(IProtoDatabase rows)
    {
        SoloSeriesBotUserId = new HqxId((int)rows.GetSetting("SoloSeriesBotUserId"));
        PracticeModeBotId = new HqxId((int)rows.GetSetting("PracticeModeBotId"));
        // A missing setting gives an empty collection, so Contains can be called without a null
        // check.
        BotIds = rows.GetSetting("BotIds")?.ParseHqxIdArray() ?? [];
    }
}
