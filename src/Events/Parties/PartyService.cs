/*
 * Turns what PartyManager needs into web requests: joining, reading and leaving a match, loading a
 * board and sending a move. Nothing is kept or checked here; callers must look at IsSuccessful and
 * ResponseValue themselves.
 */
using Brisko.Core.Net;
using Brisko.Plenk.Services.Common;
using Lexaloo.Common.Enumerations;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Events;

public sealed class PartyService(IQSRService service) : HqxClient(service)
{
    /// <summary>
    /// Asks for any match that fits, so the answer may be one already in progress. The create type
    /// goes out as its text, not its number.
    /// </summary>
    public Task<ServiceClientResult<PartyResponse>> JoinAvailableParty(int teamSize, PartyCreateType createType) =>
        Post<PartyResponse>(
            "parties/any",
            new
            {
                create_type = createType.GetEnumStringValue(),
                game_type = "WordPartyGame",
                team_size = teamSize,
            }
        );

    public Task<ServiceClientResult<PartyResponse>> GetPartyData(long partyId) =>
        Get<PartyResponse>($"parties/{partyId}", id: "get_parties_by_id", hash: $"{partyId}");

    /// <returns>One text for each game.</returns>
    public Task<ServiceClientResult<List<string>>> GetGameboardData(long gameId) =>
        Get<List<string>>(
            "games/show_multiple",
            [("game_ids", gameId), ("game_type", "WordCoopGame"), ("include_over", "1")],
            id: "get_games_show_multiple_coop",
            hash: $"{gameId}"
        );

    /// <summary>
    /// The names of these properties are the field names of the request, so renaming one changes
    /// what is sent. The answer carries the match, which saves a poll after a move.
    /// </summary>
    public Task<ServiceClientResult<PartyMoveResponse>> SendMove(MoveData move) =>
        Post<PartyMoveResponse>(
            "moves",
            new
            {
                board_checksum = move.BoardChecksum,
                from_x = move.FromX,
                from_y = move.FromY,
                to_x = move.ToX,
                to_y = move.ToY,
                game_id = move.GameId,
                move_index = move.MoveIndex,
                points = move.Points,
                text = move.Text,
                words = move.Words,
            }
        );

    public Task<ServiceClientResult<string>> LeaveParty(long partyId) =>
        Send<string>(WebMethod.Delete, $"parties/{partyId}/leave", id: "delete_parties_leave");
}
