using System.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What the back end made of a move, or of a step in it.</summary>
/// <param name="Status">0 when no answer came.</param>
public readonly record struct MoveAnswer(Verdict Verdict, int Status, string? Text)
{
    public bool IsTaken => Verdict == Verdict.Taken;

    /// <summary>Whether the back end looked at the move and doesn't want it, so that asking again is of no use.</summary>
    public bool IsRefused => Verdict == Verdict.Refused;

    /// <summary>Whether the game had ended before the move arrived.</summary>
    public bool WasOver => IsRefused && Status == (int)HttpStatusCode.Conflict;

    /// <summary>Whether the player has used up elsewhere what the step needs.</summary>
    public bool LacksHelper => IsRefused && Status == (int)HttpStatusCode.UnprocessableEntity;

    /// <summary>Whether the back end itself is at fault.</summary>
    public bool IsFailure => Verdict == Verdict.Open && Status is >= 500 or (> 0 and < 400);

    public static MoveAnswer Of<T>(ServiceClientResult<T> result) =>
        new(result.Verdict, result.Response?.Status ?? 0, result.Response?.Text);

    /// <summary>Compares the move that came back with the one that was sent.</summary>
    public static MoveAnswer Of(ServiceClientResult<MoveCreateResponse> result, MoveData sent)
    {
        var answer = Of(result);
        if (!answer.IsTaken)
            return answer;
        if (result.ResponseValue?.Move is not { } taken)
            return answer with { Verdict = Verdict.Open };
        return IsSame(sent, taken)
            ? answer
            : new(
                Verdict.Refused,
                (int)HttpStatusCode.PreconditionFailed,
                $"Request does not match response: {answer.Text}"
            );
    }

    /// <summary>Whether it is this move that counts, and no other word at its place.</summary>
    public static bool Counts(MoveData sent, MoveData taken) =>
        IsSame(sent, taken) && (sent.Text ?? "") == (taken.Text ?? "");

    private static bool IsSame(MoveData sent, MoveData taken) =>
        sent.FromX == taken.FromX
        && (
            // The end is the same whoever tells of it, but giving up is one player's.
            sent.IsGameEndingMove() && (sent.IsGameOver || sent.IsDraw || sent.UserId == taken.UserId)
            || (sent.UserId, sent.FromY, sent.ToX, sent.ToY) == (taken.UserId, taken.FromY, taken.ToX, taken.ToY)
        );
}
