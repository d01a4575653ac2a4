using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class MoveService(IQSRService service) : HqxClient(service), IMoveService
{
    public Task<ServiceClientResult<MoveCreateResponse>> SendMove(MoveData move, string? gameType = null) =>
        Post<MoveCreateResponse>(
            "moves",
            new MoveCreateParams { GameType = gameType ?? Settings.GameType, Move = MoveParams.FromMoveData(move) },
            // A move that waits for its answer is sent again after a restart, and is still the same move.
            with: request =>
            {
                request.IdempotencyKey = $"move_{move.GameId}_{move.MoveIndex}_{move.CreatedAt}";
                // It lies on the board at once.
                request.IsQuiet = true;
            }
        );
}
