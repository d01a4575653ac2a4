using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Home of a person who plays with thirty others.</summary>
public sealed class ManyGamesTest : IDisposable
{
    // The word wheel runs then.
    private readonly TestGame _game = new(time: new DateTimeOffset(2026, 12, 24, 12, 0, 0, default));
    private readonly List<(long Game, HqxId Opponent)> _waiting = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void All_that_matters_is_seen_without_scrolling_and_the_rest_opens()
    {
        OpenWithGames();
        _game.Until(() => _game.Stage.HasText("11 more games"));
        string[] all = ["SeasonCard", "GamesHeader", "GameCell", "MatchCell", "NewGame"];
        _game.Until(() => _game.Stage.Describe() is var shown && all.All(name => shown.Contains($"/{name}")));

        // What comes late stands above where he would be by then.
        _game.Until(static () => ModelRoot.Instance!.ChallengesManager.AreClassicChallengesKnown.Value);
        _game.UntilCard(() => _game.Stage.CanTap("LadderEventCard_01"));
        _game.Stage.Drag("LadderEventCard_01", new(-300, 0));
        _game.Tap("WordWheelCard_02");
        _game.Tap("WordWheelDialog/Close");
        ScrollTo("SeasonCard", -200);

        _game.TapText("11 more games");
        _game.Until(() => _game.Stage.Has("GameCell_09") && !_game.Stage.Describe().Contains("/MatchCell"));
        var (id, opponent) = _waiting[0];
        Happen(call => Play(call, id, opponent));
        _game.Until(() => ModelRoot.Instance!.GamesManager.GetGame(id) is { IsLocalPlayersTurn: true });
        // With the rows for other games that stand below the same heading.
        _game.Until(() => _game.Stage.HasText("18"));
        Assert.True(_game.Stage.Has("GameCell_09"));

        _game.Tap("NewGame");
        _game.Until(() => _game.Stage.Has("CreateGameScreen/DiscoverCard_02/Play"));
    }

    [Fact]
    public void People_who_wait_are_not_folded_away_behind_practice_partners()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var player = ModelRoot.Instance!.LoginManager.HqxId;
        Happen(call =>
        {
            for (var partner = 1001; partner <= 1007; partner++)
                Begin(call, new(partner), player);
            var friend = call.Feature<Accounts>().Create(call);
            call.Feature<Players>().Add(call, friend, "Friend", new(), new());
            Begin(call, friend, player);
        });
        _game.Open();
        _game.CloseGreetings();
        _game.Until(() => _game.Stage.Describe().Contains("\"Friend\"", StringComparison.Ordinal));
    }

    [Fact]
    public void A_practice_partner_with_a_heart_stands_first_also_after_a_restart()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("FriendsHomeTab");
        const string heart = "FriendCell_05/Face/Favorite/Disc";
        _game.Until(() => _game.Stage.CanTap(heart));
        // More may come, and stand before them.
        _game.AwaitAnswers();
        var name = _game.Stage.Text("FriendCell_05/Face/Name");
        _game.Tap(heart);
        _game.Until(() => First() == name);
        _game.Until(() => !ModelRoot.Instance!.FavoriteFriendsManager.HasSomethingToSend);

        _game.Open();
        _game.Tap("FriendsHomeTab");
        _game.Until(() => First() == name);
    }

    [Fact]
    public void Where_hearts_stand_is_not_told_while_a_search_covers_them()
    {
        const string hint = "FavoritesHeader_01/Tooltip";
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("FriendsHomeTab");
        _game.Until(() => _game.Stage.Has("FriendCell_05"));
        var name = _game.Stage.Text("FriendCell_05/Face/Name");
        _game.Tap("SearchField");
        _game.Stage.Type(name);
        _game.Tap("Found/Contents/FriendCell_01/Face/Favorite");
        _game.Until(() => _game.Stage.HasText("Your first heart!"));
        _game.Back();
        _game.Tap("GamesHomeTab");
        _game.Tap("FriendsHomeTab");
        _game.Stage.Run(2);
        Assert.False(_game.Stage.Has(hint));

        _game.Tap("SearchField/Clear");
        _game.Tap("GamesHomeTab");
        _game.Tap("FriendsHomeTab");
        _game.Until(() => _game.Stage.Has(hint));
    }

    [Fact]
    public void A_friend_s_card_knows_his_last_move()
    {
        OpenWithGames();
        var (id, opponent) = _waiting[0];
        _game.Tap("FriendsHomeTab");
        _game.Tap("SearchField");
        _game.Stage.Type(ModelRoot.Instance!.UserManager.GetUser(opponent)!.DisplayName);
        _game.Tap("Found/Contents/FriendCell_01/Face/Look");
        _game.Until(() => Average() == "–");
        _game.Back();

        Happen(call => Play(call, id, opponent));
        _game.Tap("Found/Contents/FriendCell_01/Face/Look");
        _game.Until(() => Average() is not ("" or "–"));

        string Average() => _game.Stage.Has("ComparedValue_03") ? _game.Stage.Text("ComparedValue_03/Theirs") : "";
    }

    private void OpenWithGames()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        Meet(ModelRoot.Instance!.LoginManager.HqxId);
        _game.Open();
        _game.CloseGreetings();
    }

    private void ScrollTo(string card, float way) =>
        _game.Until(() =>
        {
            if (_game.Stage.CanTap(card))
                return true;
            if (_game.Stage.CanTap("GamesPanel/Columns/List"))
                _game.Stage.Drag("GamesPanel/Columns/List", new(0, way));
            // It springs back from beyond its end, where the card may be yet to come.
            _game.Settle();
            return false;
        });

    private string? First() =>
        _game.Stage.Has("FriendCell_01/Face/Name") ? _game.Stage.Text("FriendCell_01/Face/Name") : null;

    /// <summary>It is the player's turn in the first half of the games.</summary>
    private void Meet(HqxId player) =>
        Happen(call =>
        {
            for (var i = 1; i <= 30; i++)
            {
                var other = call.Feature<Accounts>().Create(call);
                call.Feature<Players>().Add(call, other, $"Player{i}", new(), new());
                var (first, second) = i <= 15 ? (other, player) : (player, other);
                var game = Begin(call, first, second);
                if (i > 15)
                    _waiting.Add((game, other));
            }
        });

    private static void Play(Call call, long id, HqxId player)
    {
        var game = call.Feature<GameStore>().Find(call, id)!;
        var board = Referee.Of(call.Options.Content, game, player).Simulation;
        Assert.Null(call.Feature<GameBook>().Play(call, game, new Bot().PlayTurn(board, player, new Random(1))));
    }

    /// <returns>The game, in which the first one has played.</returns>
    private static long Begin(Call call, HqxId first, HqxId second)
    {
        var request = new CreateGameParams { CreateType = nameof(GameCreateType.Rematch) };
        Assert.Null(call.Feature<GameBook>().Open(call, first, second, request, out var game));
        Play(call, game!.Id, first);
        return game.Id;
    }

    /// <summary>Words load on the main thread if they can, and it would wait for itself.</summary>
    private void Happen(Action<Call> work)
    {
        var happening = Task.Run(() => _game.Backend.Do(work).Finish());
        _game.Until(() => happening.IsCompleted);
        happening.GetAwaiter().GetResult();
    }
}
