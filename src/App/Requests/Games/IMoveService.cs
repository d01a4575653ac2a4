using Brisko.Plenk.Services.Common;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.App;

public interface IMoveService
{
    /// <param name="gameType">None for that of the app.</param>
    Task<ServiceClientResult<MoveCreateResponse>> SendMove(MoveData move, string? gameType = null);
}
