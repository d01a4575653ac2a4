/*
 * Holds a player's sections, each reachable by its name in the document and by its type. The names
 * serve the converter, which goes through Sections to write and to read, and the types serve
 * Model. Both ways lead to the same object, so what is read into a section shows to whoever
 * already holds it. A change in a section passes through the handlers set in the constructor to
 * the one Changed event. A new section needs its class and an entry in Sections, with a name and a
 * type not yet used there.
 */
using Brisko.ObservableFramework;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// What features remember of a player on all of the player's devices, a section each. Sections and their members stay the
/// same objects.
/// </summary>
[JsonConverter(typeof(RemoteStorageModelConverter))]
public sealed partial class RemoteStorageModel : INotifyOnChanged
{
    private readonly Dictionary<Type, SubModel> _byType;

    public RemoteStorageModel()
    {
        // Initializers run before the constructor's body, so Sections is already full here.
        // ToDictionary throws when two entries have the same type, even under different names.
        _byType = Sections.Values.ToDictionary(section => section.GetType());
        // A listener gets the section as the sender and empty arguments, so it learns which
        // section has changed, but not which member.
        foreach (var section in Sections.Values)
            section.Changed += (_, _) => Changed?.Invoke(section, EventArgs.Empty);
    }

    /// <summary>Comes from the section that has changed.</summary>
    public event EventHandler<EventArgs?>? Changed;

    /// <summary>By their names in the document.</summary>
    internal IReadOnlyDictionary<string, SubModel> Sections { get; } =
        new Dictionary<string, SubModel>
        {
            ["Domain.Achievements"] = new Achievements(),
            ["Domain.AfterTurn"] = new AfterTurn(),
            ["Domain.Braze"] = new Braze(),
            ["Domain.CasualGameEvent"] = new CasualGameEvent(),
            ["Domain.SoloChallenge"] = new SoloChallenge(),
            ["Domain.SoloChallengeCommon"] = new SoloChallengeCommon(),
            ["Domain.Conversation"] = new Conversation(),
            ["Domain.Explanations"] = new Explanations(),
            ["Domain.HeatMap"] = new HeatMap(),
            ["Domain.Guilds"] = new Guilds(),
            ["Domain.Helpers"] = new Helpers(),
            ["Domain.IncentivizedFbConnect"] = new IncentivizedFbConnect(),
            ["Domain.IncentivizedNotification"] = new IncentivizedNotification(),
            ["Domain.NewUserAdsFreePackage"] = new NewUserAdsFreePackage(),
            ["Domain.Purchases"] = new Purchases(),
            ["Domain.Puzzles"] = new Puzzles(),
            ["Domain.Referral"] = new Referral(),
            ["Domain.ReturningUser"] = new ReturningUser(),
            ["Domain.SeasonPass"] = new SeasonPass(),
            ["Screen.SeasonPass"] = new SeasonPassUI(),
            ["Domain.Stickers"] = new Stickers(),
            ["Domain.WordStrengthMeter"] = new WordStrengthMeter(),
            ["Domain.SkuMigration"] = new SkuMigration(),
            ["Domain.PhoneCollection"] = new PhoneCollection(),
            ["Domain.Settings"] = new Settings(),
            ["Domain.GuildsTrophy"] = new GuildsTrophy(),
            ["Domain.GuildsLeaderboard"] = new GuildsLeaderboard(),
            ["Domain.VadevIdeveUI"] = new VadevIdeveUI(),
            ["Domain.AutoStartFriends"] = new AutoStartFriends(),
            ["Screen.GamesList"] = new UIGamesList(),
            ["Screen.Inbox"] = new UIInbox(),
            ["Screen.PersonalDailyGoalsStreaks"] = new UIPersonalDailyGoalsStreaks(),
            ["Screen.PopupEvents"] = new UIPopupEvents(),
            ["Screen.Guilds"] = new UIGuilds(),
            ["Screen.GuildsLeaderboard"] = new UIGuildsLeaderboard(),
            ["Screen.GuildsStore"] = new UIGuildsStore(),
            ["Screen.GuildsDailyPuzzle"] = new UIGuildsDailyPuzzle(),
            ["Screen.TapjoyOfferwallStore"] = new UITapjoyOfferwallStore(),
            ["Screen.WatchToEarn"] = new WatchToEarn(),
            ["Screen.QStore"] = new UIQStore(),
        };

    /// <summary>
    /// Goes by the exact type: for Referral it gives the object under "Domain.Referral". A type
    /// without an entry, such as SubModel itself, throws KeyNotFoundException.
    /// </summary>
    public T Model<T>()
        where T : SubModel => (T)_byType[typeof(T)];

    /// <summary>What one feature remembers.</summary>
    public abstract class SubModel : StoredRecord;
}
