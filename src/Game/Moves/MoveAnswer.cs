using System.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What the back end made of a move.</summary>
/// <param name="Status">0 when no answer came.</param>
public readonly record struct MoveAnswer(bool IsTaken, int Status, string? Text)
{
    /// <summary>Whether the back end looked at the move and doesn't want it, so that asking again is of no use.</summary>
    public bool IsRefused =>
        !IsTaken
        && Status
            is >= 400
                and < 500
                and not (
                    (int)HttpStatusCode.Unauthorized
                    or (int)HttpStatusCode.Forbidden
                    or (int)HttpStatusCode.RequestTimeout
                    or (int)HttpStatusCode.Gone
                    or 418
                    or (int)HttpStatusCode.Locked
                    or (int)HttpStatusCode.TooManyRequests
                );

    /// <summary>Whether the game had ended before the move arrived.</summary>
    public bool WasOver => !IsTaken && Status == (int)HttpStatusCode.Conflict;

    /// <summary>Whether the back end itself is at fault.</summary>
    public bool IsFailure => !IsTaken && Status is >= 500 or (> 0 and < 400);

    public static MoveAnswer Of<T>(ServiceClientResult<T> result, bool isTaken) =>
        new(isTaken, result.Response?.Status ?? 0, result.Response?.Text);

    /// <summary>Compares the move that came back with the one that was sent.</summary>
    public static MoveAnswer Of(ServiceClientResult<MoveCreateResponse> result, MoveData sent)
    {
        if (!result.IsSuccessful || result.ResponseValue?.Move is not { } taken)
            return Of(result, isTaken: false);
        return IsSame(sent, taken)
            ? Of(result, isTaken: true)
            : new(
                false,
                (int)HttpStatusCode.PreconditionFailed,
                $"Request does not match response: {result.Response?.Text}"
            );
    }

    /// <summary>Whether it is this move that counts, and no other word at its place.</summary>
    public static bool Counts(MoveData sent, MoveData taken) =>
        IsSame(sent, taken) && (sent.Text ?? "") == (taken.Text ?? "");

    private static bool IsSame(MoveData sent, MoveData taken) =>
        sent.FromX == taken.FromX
        && (
            sent.IsGameEndingMove()
            || (sent.UserId, sent.FromY, sent.ToX, sent.ToY) == (taken.UserId, taken.FromY, taken.ToX, taken.ToY)
        );
}
