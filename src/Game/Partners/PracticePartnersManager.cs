/*
 * Supplies the shared base with the experiment, group, ids and language of partners who are
 * suggested among other opponents. Whether one appears there depends on this kind's own
 * experiment, on loaded ids and an available partner, and on few enough games with people. That
 * last limit and the position come from a separate experiment; the limit defaults to 0, which
 * hides the suggestion.
 */
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Game;

/// <summary>Practice partners who are suggested like anybody else.</summary>
public sealed class PracticePartnersManager(
    ExvoManager experiments,
    ConfigManager config,
    GamesManager games,
    UserManager users,
    IProtoDatabase rows,
    FavorableStartingHandsManager hands,
    Scheduler scheduler,
    Random chance,
    IReadOnlyObservable<bool> isOnline
) : BasePracticePartnersManager(experiments, config, games, users, rows, hands, scheduler, chance, isOnline)
{
    /// <summary>Whether one of them stands among the suggested opponents.</summary>
    public bool ShouldShowOnDiscover =>
        Variable("discover_surfacing_enabled", false)
        && BotIdsLoaded.Value
        && NextBotUser is not null
        && ActivePvpGames.Count() < Variable(ExvoOptimizations.PracticePartnersDiscover, "max_game_count", 0);

    /// <summary>The place there.</summary>
    public int DiscoverSurfacingIndex => Variable(ExvoOptimizations.PracticePartnersDiscover, "index", 0);

    protected override ExvoOptimization Experiment => ExvoOptimizations.PracticePartners;

    protected override UserGroup Group => UserGroup.PracticePartners;

    protected override bool IsOpen => false;

    protected override IReadOnlyList<HqxId> ConfiguredBotIds => Configuration.PracticePartnerBotIds;

    /// <summary>
    /// One language only, the player's default, even if more are enabled.
    /// </summary>
    protected override IReadOnlyCollection<LocaleCode> GetEnabledLocales(CurrentUserModel player) =>
        [player.DefaultLocale()];

    /// <summary>
    /// A user may carry both flags and then belongs to the open kind, so each partner has one
    /// manager.
    /// </summary>
    protected override bool IsOfThisKind(UserModel user) =>
        user is { IsPracticePartnerBot: true, IsOpenPracticePartnerBot: false };
}
