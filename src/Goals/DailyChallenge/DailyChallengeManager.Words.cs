using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Goals;

// What players lay on the boards waits here and not in the outbox: one word goes after the other, once today's challenge is
// known.
public sealed partial class DailyChallengeManager : INormalMoveCommitProcessor, IWaitingToSend
{
    public bool DoesOverrideMoveSendFlow => true;

    /// <summary>The last word was laid on a board whose day had ended, and doesn't count.</summary>
    public bool WasWordTooLate { get; private set; }

    public bool HasSomethingToSend => Model.WaitingWords.Count > 0;

    public bool ShouldProcess(MoveData move, GameSimulation simulation) =>
        simulation.Game.GameType == GameType.DailyChallenge;

    public async Task OnMoveSend(MoveData move, GameSimulation simulation)
    {
        var board = _games.Find(board => board.GameModel == simulation.Game);
        // A new day's challenge may be known before its boards are.
        if (board is null || CurrentChallenge is not { } challenge || challenge.Id != _fetched.Challenge)
        {
            WasWordTooLate = true;
            return;
        }
        WasWordTooLate = false;
        Model.Points = Points + move.Points;
        Model.BoardIndex++;
        Model.WaitingWords.Add(
            new DailyChallengeWord
            {
                Challenge = challenge.Id,
                BoardId = board.BoardId,
                Move = DailyChallengeMoveCreateParams.Create(move),
            }
        );
        var storing = SaveNow();
        _games.Remove(board);
        _freeBoardsRemaining.Value = _games.Count;
        DailyChallengeTaxonomy.TrackMovePlayed(this, board.BoardId);
        TellProgress();
        await storing;
        await _sending.Begin();
    }

    public Task SendNow() => _sending.Begin();

    /// <summary>The box is open before the answer has come that tells of it.</summary>
    public void MarkCompletionAsTold(long? challenge)
    {
        if (CurrentChallenge?.Id is { } today && today == challenge)
            Save(model => model.ToldCompletion = today);
    }

    /// <returns>Whether none is left.</returns>
    private async Task<bool> SendWaitingWords()
    {
        while (Model.WaitingWords.FirstOrDefault() is { } word)
        {
            // Before today's challenge is known, nobody can say whether the word belongs to it.
            if (CurrentChallenge is not { } challenge)
                return false;
            _played.Add(word.BoardId);
            var points = Points;
            if (!await Send(word, challenge))
                return false;
            Model.WaitingWords.Remove(word);
            // On other devices of the player, other words may have counted on the same boards.
            if (!HasSomethingToSend && IsOfToday)
                Model.Points = Goal?.Progress ?? 0;
            Save();
            TellProgress();
            if (challenge != CurrentChallenge || Points >= points)
                continue;
            GameEventBus.Instance.Dispatch(DailyChallengeLostPointsEvent.Instance);
            // Other boards of this device may have been played elsewhere, too.
            _fetching.Begin().DoNotAwait(Log<DailyChallengeManager>.Instance);
        }
        return true;
    }

    /// <returns>Whether it was answered.</returns>
    private async Task<bool> Send(DailyChallengeWord word, ChallengeModel challenge)
    {
        var answer = await _service.SendDailyChallengeMove(word.BoardId, word.Move);
        if (answer.ResponseValue?.Challenge is { Progress.Count: > 0 } told)
        {
            // What an earlier day has brought waits in its box.
            if (told.Id != challenge.Id)
                return true;
            challenge.Update(told);
            _challenges.SaveTold(challenge);
            ScheduleTodayLocalNotif();
            if (challenge.IsCompleted.Value && Model.ToldCompletion != challenge.Id)
            {
                Model.ToldCompletion = challenge.Id;
                GameEventBus.Instance.Dispatch(DailyChallengeCompleteEvent.Instance);
            }
            return true;
        }
        if (!answer.IsRefused)
            return false;
        Log<DailyChallengeManager>.Error("SendDailyChallengeMove The word on {0} doesn't count", word.BoardId);
        if (word.Challenge == challenge.Id)
            Model.Points = Math.Max(0, Model.Points - word.Move.Points);
        else
            GameEventBus.Instance.Dispatch(CameTooLateEvent.Instance);
        return true;
    }
}
