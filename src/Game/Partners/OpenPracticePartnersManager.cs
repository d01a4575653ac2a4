/*
 * Supplies what the shared base needs for partners who are openly computer players: their
 * experiment, user group, configured ids and languages. The base does the loading and the creating
 * of games, and calls back into these members. Two further switches, off by default, decide on the
 * display and also require the experiment to be enabled.
 */
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Game;

/// <summary>Practice partners whom everybody knows as such.</summary>
public sealed class OpenPracticePartnersManager(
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
    /// <summary>Whether new games offer them in a place of their own.</summary>
    public bool ShowOnCreateGamesList =>
        IsEnabled && Variable("opp_create_game_enabled", false) && NextBotUser is not null;

    /// <summary>Whether partners of either kind carry a mark.</summary>
    public bool ShowGameListIcon => IsEnabled && Variable("gamelist_icon_enabled", false);

    protected override ExvoOptimization Experiment => ExvoOptimizations.OpenPracticePartners;

    protected override UserGroup Group => UserGroup.OpenPracticePartners;

    protected override bool IsOpen => true;

    protected override IReadOnlyList<HqxId> ConfiguredBotIds => Configuration.OpenPracticePartnerBotIds;

    /// <summary>
    /// Offers each language the player has enabled, where the other kind keeps to the default one.
    /// </summary>
    protected override IReadOnlyCollection<LocaleCode> GetEnabledLocales(CurrentUserModel player) =>
        [.. player.GetEnabledLocales()];

    /// <summary>
    /// This flag alone decides; the other manager rejects users who carry it, so the kinds stay
    /// apart.
    /// </summary>
    protected override bool IsOfThisKind(UserModel user) => user.IsOpenPracticePartnerBot;
}
