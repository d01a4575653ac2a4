using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Knows the computer players of one kind, and whom of them the player can meet next.</summary>
public abstract class BasePracticePartnersManager : InjectableBase
{
    private readonly ExvoManager _experiments;
    private readonly GamesManager _games;
    private readonly UserManager _users;
    private readonly ExvoOptimization _experiment;
    private readonly UserGroup _group;

    protected BasePracticePartnersManager(
        ExvoManager experiments,
        GamesManager games,
        UserManager users,
        ExvoOptimization experiment,
        UserGroup group
    )
    {
        (_experiments, _games, _users, _experiment, _group) = (experiments, games, users, experiment, group);
        Init(experiments, games, users);
    }

    public bool IsEnabled => Optimization?.GetOrDefaultVariable("enabled", false) == true;

    public IEnumerable<HqxId> AvailableBotIds =>
        (Optimization?.GetJSONVariable<long[]>("bot_pool") ?? []).Select(static id => new HqxId(id));

    public IEnumerable<GameModel> ActiveGames =>
        _games.ActiveGames.Where(game => game.Opponent is { } opponent && IsAvailablePracticePartnerId(opponent.HqxId));

    public bool CanStartPracticePartnerGame =>
        ActiveGames.Count() < Optimization?.GetOrDefaultVariable("active_bot_game_limit_v2", 0);

    /// <summary>Those who play no game with the player, in their order.</summary>
    public IEnumerable<UserModel> BotsWithoutActiveGames =>
        _users
            .GetUsers(AvailableBotIds)
            .Where(bot => !bot.IsInGroup(UserGroup.BlockedUser) && !_games.HasActiveGameWithUser(bot.HqxId));

    /// <summary>None before they are known, or when the player has a game with each.</summary>
    public UserModel? NextBotUser => BotsWithoutActiveGames.FirstOrDefault();

    private ExvoResult? Optimization => _experiments.GetOptimization(_experiment);

    public bool IsAvailablePracticePartnerId(HqxId id) => AvailableBotIds.Contains(id);

    protected override Task DoLogin()
    {
        FetchBots().DoNotAwait(Log<BasePracticePartnersManager>.Instance);
        return Task.CompletedTask;
    }

    private async Task FetchBots()
    {
        await _users.WhenCurrentUser;
        await _users.FetchUsersAndProfilesByHqxIds(_group, AvailableBotIds);
    }
}
