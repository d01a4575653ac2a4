using System.Numerics;
using Lexaloo.Simulation.WordWheel;

namespace Lexaloo.Events;

// The word under the finger, and what is made of it when the finger lifts.
public sealed partial class WordWheelScreenViewModel
{
    private const float LetterWidth = 36;
    private const float Padding = 16;
    private const float FadeSeconds = 0.6f;
    private const float LargestWord = 1.1f;
    private const float FlightSeconds = 0.45f;
    private const float Celebration = 1.8f;

    private Tween? _show;
    private Vector3 _home;

    /// <summary>It shakes when the word isn't one.</summary>
    [Set, RequireField]
    public SceneObject BuiltWord { get; set; } = null!;

    /// <summary>Words beyond the grid fly there.</summary>
    [Set, RequireField]
    public SceneObject Star { get; set; } = null!;

    [Set, RequireField]
    public PuzzlePraiseViewModel Praise { get; set; } = null!;

    /// <summary>None lets the tiles go.</summary>
    public string? WordInProgress { get; private set; }

    public bool HasWord => WordInProgress is not null;

    public WheelMoveStatus MoveStatus { get; private set; }

    public static CustomTileModel TileStyle =>
        ModelRoot.CustomTilesManager.GetShownStyle(game: null, isLocalPlayer: true);

    /// <summary>The grid is full.</summary>
    public bool IsWon { get; private set; }

    internal void ShowWord(string word)
    {
        (WordInProgress, MoveStatus) = word == "" ? (null, WheelMoveStatus.Short) : (word, _state!.Test(word));
        BuiltWord.Box!.SizeDelta = new(Padding + LetterWidth * word.Length, BuiltWord.Box.SizeDelta.Y);
        // Tiles show only where there is something to lie on.
        NotifyPropertyChanged(nameof(HasWord));
        NotifyPropertyChanged(nameof(WordInProgress));
        NotifyPropertyChanged(nameof(MoveStatus));
    }

    private void Show(string word, WheelMoveStatus status, bool isPraised)
    {
        if (WordInProgress is null)
            return;
        if (status == WheelMoveStatus.Repeat)
            PointAt(word);
        if (status == WheelMoveStatus.Bonus)
            Praise.Say(LocMain.Text("word_wheel_bonus_one"), next: LocMain.Text("word_wheel_free_letter"));
        else if (isPraised && !_isEnding)
            Praise.Praise();
        _home = BuiltWord.Place.LocalPosition;
        _show = status switch
        {
            WheelMoveStatus.Bonus => FlyToStar(),
            WheelMoveStatus.Short or WheelMoveStatus.Invalid => Shake(),
            _ => FadeOut(),
        };
        _show.WhenComplete(EndShow).On(this);
    }

    /// <summary>Another word begins, or this one has been looked at.</summary>
    private void EndShow()
    {
        if (_show is not { } show)
            return;
        _show = null;
        show.Kill();
        BuiltWord.Place.LocalPosition = _home;
        BuiltWord.Place.LocalScale = Vector3.One;
        BuiltWord.Get<Group>()!.Alpha = 1;
        ShowWord("");
    }

    private void PointAt(string word)
    {
        var places = _state!.CellsOf(word).ToHashSet();
        foreach (var (index, square) in Squares.Object.Children.Index())
            if (places.Contains(Cells[index].Place))
                square.Get<WordWheelCellViewModel>()!.Jump();
        if (places.Count == 0)
            JumpStar();
    }

    private Sequence FadeOut() =>
        new Sequence()
            .Append(BuiltWord.Place.ScaleTo(LargestWord, FadeSeconds).Ease(Ease.OutQuart))
            .Join(BuiltWord.Get<Group>()!.FadeTo(0, FadeSeconds).Ease(Ease.InQuad));

    private Sequence Shake()
    {
        var place = BuiltWord.Place;
        ModelRoot.SoundSystem.OnAudioEvent("recallLong");
        return new Sequence()
            .Append(place.LocalMoveTo(Axis.X, _home.X + 12, 0.08f))
            .Append(place.LocalMoveTo(Axis.X, _home.X - 12, 0.08f))
            .Append(place.LocalMoveTo(Axis.X, _home.X + 12, 0.08f))
            .Append(place.LocalMoveTo(Axis.X, _home.X, 0.08f));
    }

    private Sequence FlyToStar() =>
        new Sequence()
            .Append(BuiltWord.Place.MoveTo(Star.Place.Position, FlightSeconds).Ease(Ease.InQuad))
            .Join(BuiltWord.Place.ScaleTo(0.2f, FlightSeconds).Ease(Ease.InQuad))
            .Call(WelcomeWord);

    private void JumpStar() =>
        new Sequence()
            .Append(Star.Place.ScaleTo(1.25f, 0.15f).Ease(Ease.OutQuad))
            .Append(Star.Place.ScaleTo(1, 0.2f).Ease(Ease.OutBack))
            .On(this);

    /// <summary>The first of an event has to be explained.</summary>
    private void WelcomeWord()
    {
        JumpStar();
        if (!_isEnding && WordWheel.TakeFirstSight(WordWheelFlags.SeenBonusDialog))
            ShowBonusWords(isFtue: true);
    }

    /// <param name="landing">Seconds until the last letter lies in the grid.</param>
    private IEnumerator<object?> CelebrateAndGoOn(float landing)
    {
        yield return Wait.Seconds(landing);
        ModelRoot.SoundSystem.OnAudioEvent("gameWon");
        IsWon = true;
        NotifyPropertyChanged(nameof(IsWon));
        Praise.Say(LocMain.Text("word_wheel_puzzle_done"), Celebration - landing);
        yield return Wait.Seconds(Celebration - landing);
        var isPaid = Puzzle.PaidToUnlock;
        Close();
        Run(ModelRoot.DialogManager.GoOnHere(() => ModelRoot.WordWheelUIManager.ShowEndOfPuzzle(isPaid)));
    }
}
