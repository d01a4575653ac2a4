/*
 * Runs one game at the table: it turns taps and drags into moves of the match and shows what each
 * move changed. Begin shows the first turn and deals the rack. Play, Pass, Swap and Resign change
 * the match first and then call EndTurn, which tells the news, redraws and starts a routine: End
 * when the game is over, otherwise Answer, which waits for the opponent's search, follows its move
 * and redraws again. The staged tiles have no list of their own; they are the board's tiles with
 * IsChosen set, looked up afresh each time.
 */
using System.Collections;
using System.Numerics;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>The table at which a game is played: what the player does there, and what the opponent answers.</summary>
internal sealed class GameScreen
{
    // Long enough to see that somebody thinks.
    private const float LeastThinkingSeconds = 0.8f;
    private const float FlightSeconds = 0.35f;
    private const float FlightDelay = 0.1f;
    private const float ResultDelay = 1;

    private readonly PhoneScreen _phone;
    private readonly Match _match;
    private readonly GameSimulation _game;
    private readonly Func<Func<MoveData>, Task<MoveData>> _think;
    private readonly SceneObject _screen;
    private readonly SceneObject _movingTiles;
    private readonly SeatView _playerSeat;
    private readonly SeatView _opponentSeat;
    private readonly BoardView _board;
    private readonly RackView _rack;
    private readonly Hand _hand;
    private readonly SwapTray _swap;
    private readonly WordMarks _marks;
    private readonly Label _news;

    // The player's tiles by their ids, wherever they are.
    private readonly Dictionary<int, TileView> _ownTiles = [];
    /// <summary>
    /// The blank whose letter is being asked for. ShowStaged can run again while the dialog is
    /// open, and compares with this so that the same tile isn't asked about twice.
    /// </summary>
    private TileView? _namelessBlank;
    private Routine? _answer;

    /// <param name="random">Shuffles the rack.</param>
    /// <param name="think">Runs the opponent's search.</param>
    public GameScreen(PhoneScreen phone, Match match, Random random, Func<Func<MoveData>, Task<MoveData>> think)
    {
        (_phone, _match, _game, _think) = (phone, match, match.Game, think);
        _screen = phone.Show("table/Game");
        _movingTiles = _screen.Find("MovingTiles")!;
        _playerSeat = new(_screen.Find("You")!);
        _opponentSeat = new(_screen.Find("Opponent")!);
        _screen.Find("Opponent")!.Find("Avatar")!.ShowOpponent(_match.Opponent);
        _screen.Find("Opponent")!.TextOf("Name").Text = _match.Opponent.Name;
        _news = _screen.TextOf("News");

        _board = new(_game.GameSpec, _screen);
        _rack = new(_screen.Find("Rack")!, _movingTiles, _game.RackSize);
        _hand = new(_board, _rack, _movingTiles, phone.Play);
        _marks = new(_screen, _board);
        _swap = new(_screen, _rack, _game, phone.Say);

        _hand.Changed += ShowStaged;
        _swap.Chosen += Swap;
        _screen.Find("Frame")!.Get<TouchArea>()!.Tapped += _hand.Tap;
        _movingTiles.Get<TileLayer>()!.Resized += Arrange;
        On("Play", Play);
        On("Swap", OpenSwap);
        On("Shuffle", () => Shuffle(random));
        On("TakeBack", TakeBack);
        On("More", OpenMore);
        On("Result", () => ShowResult());
        phone.GiveSoundToButtons();
    }

    public required Action PlayAgain { get; init; }
    public required Action ChooseGame { get; init; }

    /// <summary>
    /// A tile tapped in the rack has IsChosen set too, but isn't among the board's tiles. Land lays
    /// the opponent's tiles without setting it.
    /// </summary>
    private List<TileView> StagedTiles => [.. _board.Tiles.Where(tile => tile.IsChosen)];

    public void Begin()
    {
        _news.Text = "You begin: cover the star";
        ShowTurn();
    }

    private void On(string button, Action action) => _screen.ButtonOf(button).OnTap.Raised += action;

    private void Play()
    {
        if (HasToWait())
            return;
        var staged = StagedTiles;
        var moves = staged.ConvertAll(tile => tile.ToMove());
        // Asked before the match is touched: a refused word stays staged, so the player can change
        // it. Only null lets the move go on.
        if (Refusal.Of(_game, moves) is { } why)
        {
            _phone.Say(why, "invalid-word");
            return;
        }
        _match.Play(moves);
        // The tiles stay on the board but are no longer the player's: without the mark StagedTiles
        // passes over them, and without their ids Take ignores a press on them.
        foreach (var tile in staged)
        {
            tile.IsChosen = false;
            _ownTiles.Remove(tile.Tile.TileBagIndex);
        }
        EndTurn(moves.Count == GameSimulation.BingoTileCount ? "bonus-word" : "word-played");
    }

    private void Pass()
    {
        if (HasToWait())
            return;
        TakeBack();
        _match.Pass();
        EndTurn();
    }

    private void OpenSwap()
    {
        if (HasToWait())
            return;
        if (_game.RemainingTileCount == 0)
        {
            _phone.Say("The bag is empty");
            return;
        }
        // Swap removes the picked tiles from the rack, so staged and held ones have to be back
        // there first.
        TakeBack();
        _swap.Open();
    }

    private void Shuffle(Random random)
    {
        _rack.Shuffle(random);
        _phone.Play("shuffle");
    }

    private void Swap(IReadOnlyList<TileView> tiles)
    {
        _match.Swap(tiles.Select(tile => tile.Tile));
        foreach (var tile in tiles)
        {
            // If the id stayed, DrawTiles would take the tile for one that is already shown,
            // should it ever be drawn again.
            _ownTiles.Remove(tile.Tile.TileBagIndex);
            _rack.Remove(tile);
            tile.GoTo(PointOf("Bag"), 0, FlightSeconds, then: tile.Object.Destroy);
        }
        EndTurn("swap");
    }

    /// <summary>
    /// Doesn't ask HasToWait, so the player can resign while the opponent thinks. EndTurn then
    /// stops the waiting Answer, and the move it waited for is not followed.
    /// </summary>
    private void Resign()
    {
        // The opponent may have ended it while the player was asked.
        if (_game.IsGameOver)
            return;
        TakeBack();
        _match.Resign();
        EndTurn();
    }

    private void OpenMore()
    {
        var dialog = _phone.Open("table/More");
        dialog.OnDismissed();
        dialog.On("No");
        dialog.On("Pass", Pass);
        dialog.On("Resign", AskToResign);
    }

    private void AskToResign()
    {
        var dialog = _phone.Open("table/Ask");
        dialog.Panel.TextOf("About").Text = $"{_match.Opponent.Name} wins, whatever the score";
        dialog.OnDismissed();
        dialog.On("No");
        dialog.On("Yes", Resign);
    }

    private void TakeBack()
    {
        // A held tile is off the board, where StagedTiles would miss it, so the hand puts it down
        // first. Hand.TakeBack raises Changed even for no tiles, which brings the buttons up to
        // date.
        _hand.Rest();
        _hand.TakeBack(StagedTiles);
    }

    private bool HasToWait()
    {
        if (_game.IsLocalPlayersTurn)
            return false;
        if (!_game.IsGameOver)
            _phone.Say($"It's {_match.Opponent.Name}'s turn");
        return true;
    }

    /// <summary>
    /// Needs the move to be in the match already: Tell and MarkLastWord read the newest one from
    /// there.
    /// </summary>
    private void EndTurn(string? sound = null)
    {
        Tell("You", sound);
        MarkLastWord();
        ShowTurn();
        // A quick player doesn't wait until the opponent's last tile lies.
        _screen.Place.StopRoutine(_answer);
        _answer = _screen.Place.StartRoutine(_game.IsGameOver ? End() : Answer());
    }

    private IEnumerator Answer()
    {
        // Think copies the record right here; only the function it returns belongs to the search.
        // The two waits overlap: a search that takes 0.3 s meanwhile is answered after 0.8 s, one
        // of 2 s after 2 s.
        var thinking = _think(_match.Think());
        yield return Wait.Seconds(LeastThinkingSeconds);
        yield return thinking;
        // The game has the move before its tiles are seen. If the player now has the turn and
        // plays before they lie, EndTurn stops this routine.
        _match.Follow(thinking.Result);
        var move = _game.LastTurnMoveHistory!;
        if (move.MoveType == MoveType.Play)
            yield return Wait.Seconds(Land(move.PieceMoves));
        Tell(_match.Opponent.Name, "opponent-move");
        MarkLastWord();
        ShowTurn();
        if (_game.IsGameOver)
            yield return End();
    }

    /// <summary>What the newest move was.</summary>
    private void Tell(string player, string? sound)
    {
        var move = _game.LastTurnMoveHistory!;
        _news.Text = News.Of(move, player);
        if (sound is null)
            return;
        if (move.IsBingo())
            _phone.Say($"All seven tiles: {GameSimulation.BingoScore} points extra", sound);
        else
            _phone.Play(sound);
    }

    /// <summary>The opponent's tiles come one after another.</summary>
    /// <returns>The seconds until the last one lies.</returns>
    private float Land(IReadOnlyList<TileMove> pieces)
    {
        // Whatever the player tried out there has to give way.
        _hand.TakeBack(pieces.Select(piece => _board.TileAt(piece.Coord)).OfType<TileView>());
        // Put throws on a square that is taken, so the player's tiles must have left by now.
        for (var i = 0; i < pieces.Count; i++)
            _board.Put(MakeTile(pieces[i].Tile, "Opponent"), pieces[i].Coord, FlightSeconds, i * FlightDelay);
        // The last tile starts after all the delays before it: three pieces take 0.35 + 2 × 0.1 =
        // 0.55 s.
        return FlightSeconds + (pieces.Count - 1) * FlightDelay;
    }

    private IEnumerator End()
    {
        TakeBack();
        yield return Wait.Seconds(ResultDelay);
        _screen.Find("EndTools")!.Active = true;
        var result = ShowResult();
        if (_game.GameOverReason == GameOverReason.Win)
            result.Celebrate();
        _phone.Play(
            _game.GameOverReason switch
            {
                GameOverReason.Win => "game-won",
                GameOverReason.Tie => "celebration",
                _ => "game-lost",
            }
        );
    }

    private Dialog ShowResult() => ResultDialog.Open(_phone, _game, _match.Opponent, PlayAgain, ChooseGame);

    private void ShowTurn()
    {
        var isOver = _game.IsGameOver;
        var isPlayers = _game.IsLocalPlayersTurn;
        (_playerSeat.Points, _opponentSeat.Points) = (_game.LocalPlayerScore, _game.OpponentScore);
        (_playerSeat.HasTurn, _opponentSeat.IsThinking) = (isPlayers, !isPlayers && !isOver);
        _screen.TextOf("Left").Text = $"{_game.RemainingTileCount}";
        _screen.Find("Tools")!.Active = !isOver;
        DrawTiles();
        // Tiles the player staged during the opponent's turn are checked and scored again, now
        // against the changed board.
        ShowStaged();
    }

    private void DrawTiles()
    {
        // Only tiles without a view are new. After a word of three letters Play has dropped three
        // ids, so if the bag still gives three tiles, three views are made and the others stay
        // where they are.
        var drawn = _game
            .GetLocalPlayerTileRack()
            .Tiles.Where(tile => !_ownTiles.ContainsKey(tile.TileBagIndex))
            .ToList();
        var tiles = drawn.ConvertAll(tile => MakeTile(tile, "Bag"));
        foreach (var tile in tiles)
        {
            _ownTiles.Add(tile.Tile.TileBagIndex, tile);
            // Take decides whether a press lifts the tile. Move and Drop can be wired without a
            // check, as the hand ignores them while it holds nothing.
            tile.Pressed += Take;
            tile.Dragged += (_, e) => _hand.Move(e);
            tile.Dropped += (_, e) => _hand.Drop(e);
        }
        _rack.Deal(tiles);
    }

    private void Take(TileView tile, PointerEvent e)
    {
        // An open tray turns a press into picking. Otherwise the turn isn't asked for, so words
        // can be tried out while the opponent thinks; Play checks it.
        if (_swap.IsOpen)
        {
            _phone.Play("button-tap");
            _swap.Toggle(tile);
        }
        else if (!_game.IsGameOver && _ownTiles.ContainsKey(tile.Tile.TileBagIndex))
        {
            _hand.Take(tile, e);
            // It would lie where the next letter goes.
            _marks.HideScore();
        }
    }

    private void ShowStaged()
    {
        var staged = StagedTiles;
        _screen.Find("Shuffle")!.Active = staged.Count == 0;
        _screen.Find("TakeBack")!.Active = staged.Count > 0;
        // A blank without a letter can't be scored, so the rest has to wait. A letter leads back
        // here directly, a dismissal through TakeBack and Changed.
        if (staged.Find(tile => tile.Meaning is null) is { } blank)
        {
            _marks.HideScore();
            if (blank != _namelessBlank)
                AskForLetter(blank);
            return;
        }
        var moves = staged.ConvertAll(tile => tile.ToMove());
        var isPlaced = _game.CheckValidPlacement(moves) == StagedMoveState.ValidPlacement;
        _screen.Find("PlayFade")!.Get<Group>()!.Alpha = isPlaced && _game.IsLocalPlayersTurn ? 1 : 0.5f;
        // Preview needs a valid placement, which the && makes sure of. The pattern matches
        // whatever comes and only names the result.
        if (isPlaced && _match.Preview(moves) is var move)
            _marks.ShowScore(move.MoveScore, move.MainWordSpaces[^1]);
        else
            _marks.HideScore();
    }

    private void AskForLetter(TileView blank)
    {
        _namelessBlank = blank;
        LetterDialog.Open(_phone, _game.LocLanguage, letter =>
        {
            _namelessBlank = null;
            // The opponent may have taken its square meanwhile.
            if (blank.Square is null)
                return;
            if (letter is null)
            {
                _hand.TakeBack([blank]);
                return;
            }
            blank.Meaning = letter;
            ShowStaged();
        });
    }

    /// <summary>
    /// Only a play has a word to frame; after a swap, a pass or a resignation the old frame goes.
    /// </summary>
    private void MarkLastWord()
    {
        var move = _match.LastMove;
        if (_game.LastTurnMoveHistory!.MoveType == MoveType.Play)
            _marks.Frame(new(move.FromX, move.FromY), new(move.ToX, move.ToY));
        else
            _marks.HideFrame();
    }

    private TileView MakeTile(GameboardTile tile, string from)
    {
        var view = Assets.Make("table/Tile", _movingTiles).Get<TileView>()!;
        view.Show(tile, _game.LocLanguage);
        view.Point = PointOf(from);
        // It starts with no size and grows on its flight, as GoTo brings it to the scale of its
        // goal.
        view.Place.LocalScale = Vector3.Zero;
        return view;
    }

    private Vector2 PointOf(string name) =>
        _movingTiles
            .Place.ToLocal(_screen.Find(name)!.Place.ToWorld(new(_screen.Find(name)!.Box!.Area.Center, 0)))
            .AsVector2();

    /// <summary>
    /// The hand comes last, because it looks for its target with the board's and the rack's new
    /// places.
    /// </summary>
    private void Arrange()
    {
        _board.Arrange();
        _rack.Arrange();
        _marks.Arrange();
        _hand.Follow();
    }
}
