using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;

namespace Lexaloo.Home;

/// <summary>
/// Offers a new player three opponents at each start until he has chosen, and begins a game with each that he wants.
/// </summary>
public sealed class NuxStartGameDialogUIManager
    : InjectableBaseWithModel<NuxStartGameDialogUIManagerModel>,
        IPopupSource
{
    public const int PreselectNumber = 3;

    private const int BeginnerLevel = 10;

    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly GamesManager _games;
    private readonly DialogManager _dialogs;
    private readonly NavigationManager _navigation;
    private readonly DiscoverManager _suggestions;
    private readonly OpenPracticePartnersManager _partners;
    private readonly PlayerStatsManager _statistics;
    private readonly UserManager _users;
    private readonly LoginManager _login;
    private readonly ExvoManager _experiments;
    private readonly DeepLinkManager _links;
    private readonly Func<IGameUIManager?> _board;
    private readonly AsyncAssetCache _faces;

    public NuxStartGameDialogUIManager(
        IReadOnlyObservable<bool> isOnline,
        GamesManager games,
        DialogManager dialogs,
        NavigationManager navigation,
        DiscoverManager suggestions,
        OpenPracticePartnersManager partners,
        PlayerStatsManager statistics,
        UserManager users,
        LoginManager login,
        ExvoManager experiments,
        DeepLinkManager links,
        Func<IGameUIManager?> board
    )
    {
        (_isOnline, _games, _dialogs, _navigation) = (isOnline, games, dialogs, navigation);
        (_suggestions, _partners, _statistics) = (suggestions, partners, statistics);
        (_users, _login, _experiments, _links, _board) = (users, login, experiments, links, board);
        _faces = Own(new AsyncAssetCache());
        Init(games, dialogs, suggestions, partners, statistics, users, login, experiments);
    }

    // Nobody else is offered anything before a new player's opponents have come.
    public IEnumerable<PopupConfig> Popups =>
        [new("NuxStartGameDialog", ShouldShow, ShowDialog) { Patience = TimeSpan.FromSeconds(10) }];

    /// <summary>Whom the player is offered now: three, or fewer when there aren't enough.</summary>
    public IReadOnlyList<UserModel> Users
    {
        get
        {
            UserModel[] real = [.. RealUsers];
            if (_users.CurrentUser is null || (real.Length == 0 && _suggestions.DiscoverUsers.Any()))
                return [];
            UserModel[] partners = _partners.IsEnabled ? [.. _partners.BotsWithoutActiveGames] : real;
            var users = new List<UserModel>();
            // Where one kind has nobody left, another one fills the place.
            foreach (var kind in Enumerable.Repeat(UserSlots, PreselectNumber).SelectMany(static slots => slots))
            {
                var candidates = kind == NuxStartGameDialogUserCellType.RealUser ? real : partners;
                if (users.Count < PreselectNumber && candidates.Except(users).FirstOrDefault() is { } user)
                    users.Add(user);
            }
            return users;
        }
    }

    public bool ShowFbConnect =>
        _login is { HasFacebook: true, IsLoggedInToFacebook: false } && Rules.IsOn("fb_connect_enabled");

    private ExvoResult? Rules => _experiments.GetOptimization(ExvoOptimizations.NuxStartGameDialog);

    private NuxStartGameDialogUserCellType[] UserSlots =>
        [.. Enumerable.Range(1, PreselectNumber).Select(place => ReadSlot($"cell_{place}"))];

    /// <summary>Friends from the social network, and then players who gladly play with somebody new, the weakest first.</summary>
    private IEnumerable<UserModel> RealUsers => FriendsOfNetwork.Union(Suggested);

    private IEnumerable<UserModel> FriendsOfNetwork =>
        _login.IsLoggedInToFacebook
            ? _users
                .Friends.Where(static friend =>
                    friend.IsInGroup(UserGroup.FacebookFriends) && friend.LastActiveTimestamp is not null
                )
                .OrderBy(static friend => friend.LastActiveTimestamp)
            : [];

    private IEnumerable<UserModel> Suggested =>
        _suggestions
            .DiscoverUsers.Where(static user =>
                user.SourceSet.Value == SourceType.AcceptsChallenges || user.Level < BeginnerLevel
            )
            .OrderBy(user => _statistics.GetStatsModel(user.HqxId)?.Stats.AverageMoveScore ?? 0);

    /// <summary>For what is counted.</summary>
    public string GetUserTypes() => string.Join('-', UserSlots);

    /// <summary>
    /// One game after the other. The first one opens, unless the player has gone elsewhere, and the others begin behind it.
    /// </summary>
    public async Task StartGames(IReadOnlyList<UserModel> opponents)
    {
        Remember(hasChosen: true);
        var place = _navigation.CurrentRoute.Value;
        foreach (var begun in opponents.Select(CreateGame).ToList())
        {
            if (await begun is not { } first)
                continue;
            if (_navigation.CurrentRoute.Value == place)
                _board()?.EnterGame(first, "games_list");
            return;
        }
        if (opponents.Count == 0 || !_login.IsLoggedIn.Value)
            return;
        var isOnItsWay = opponents.Any(opponent => _games.IsOnItsWay(opponent.HqxId, GameType.Classic));
        Remember(isOnItsWay);
        _dialogs.SpawnVerdictDialog(isOnItsWay ? Verdict.Open : Verdict.Refused);
    }

    /// <summary>He finds opponents by himself when he wants some.</summary>
    public void StartNone() => Remember(hasChosen: true);

    /// <summary>Home and its first dialog show their faces at once, though this device has never seen them.</summary>
    protected override async Task DoLogin()
    {
        await _partners.WhenBotsKnown;
        if (_users.CurrentUser is not { Type: CurrentUserType.New })
            return;
        foreach (var partner in _partners.BotsWithoutActiveGames.Take(PreselectNumber))
            _faces.PreloadAsset(UIProfilePicBinder.PictureOf(partner), CachePolicy.EvictManually);
    }

    protected override void DoLogout() => _faces.ClearAssetCache(CachePolicy.EvictAll);

    private async Task<bool> ShouldShow()
    {
        // Only his games tell whether he is new, and may come long after home.
        if (_users.CurrentUser is { Type: CurrentUserType.Unknown })
            await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        if (!_isOnline.Value || _users.CurrentUser is not { Type: CurrentUserType.New } || _games.IsAtMaxGames)
            return false;
        // Whoever was invited by a link is on his way to a game, and another one to what he wants to see first.
        if (Model.HasChosen || _games.HasBegunGame || _links.IsInvited || !_navigation.IsAtGames)
            return false;
        // Whoever was suggested in the last session still gladly plays.
        if (!Suggested.Any())
            await _suggestions.HasAsked.WhenValueIsTrueAsync();
        await _partners.WhenBotsKnown;
        // The dialog may have done its work, if only in part, or the player has found his way alone meanwhile.
        return !_games.HasBegunGame
            && Users is { Count: PreselectNumber } users
            && users.All(static user => user.DisplayName.Length > 0);
    }

    private DialogController? ShowDialog() => _dialogs.SpawnDialogWithData<NuxStartGameDialogViewModel>();

    private void Remember(bool hasChosen)
    {
        Model.HasChosen = hasChosen;
        Save();
    }

    private NuxStartGameDialogUserCellType ReadSlot(string variable) =>
        Rules?.GetOrDefaultVariable(variable, "") switch
        {
            "move_buddy" => NuxStartGameDialogUserCellType.MoveBuddy,
            "open_practice_partner" => NuxStartGameDialogUserCellType.OpenPracticePartner,
            _ => NuxStartGameDialogUserCellType.RealUser,
        };

    /// <returns>None when it failed; the others begin all the same.</returns>
    private async Task<GameModel?> CreateGame(UserModel opponent)
    {
        const GameCreateType Type = GameCreateType.NuxStartGameDialog;
        try
        {
            if (_partners.IsAvailablePracticePartnerId(opponent.HqxId))
                return await _partners.CreateGame(opponent.HqxId, Type, GameType.Classic, language: null, context: "");
            var game = await _games.CreateStandardGame(opponent.HqxId, Type, GameType.Classic);
            if (game is not null)
                GameTaxonomy.TrackNewGameCreation(game);
            return game;
        }
        catch (Exception e)
        {
            Log<NuxStartGameDialogUIManager>.Error(
                "Failed to create Nux game against opponent: {0} game with error: {1}",
                opponent.HqxId,
                e
            );
            return null;
        }
    }
}
