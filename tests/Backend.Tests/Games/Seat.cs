using Brisko.Core.Net;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Tests;

/// <summary>A player at a game, who finds his moves as a client would: from what the back end tells him.</summary>
internal sealed class Seat(Phone phone, HqxId player)
{
    private static readonly string Path = "hqx/games/show_multiple?game_ids=";

    public HqxId Player { get; } = player;

    public async Task<GameResponse> Fetch(long game)
    {
        var (_, games) = await phone.Insist(WebMethod.Get, Path + game);
        return JsonConvert.DeserializeObject<GameResponse>(
            games[0].ToString(),
            Lexaloo.Common.Json.LexaJsonSerializer.ServerResponseSettings
        );
    }

    /// <summary>The best move of whoever is to move, or what the table's player would send otherwise.</summary>
    /// <param name="bot">Chooses another one.</param>
    public async Task<MoveParams> Think(long game, Bot? bot = null)
    {
        var simulation = Replay(await Fetch(game), Player);
        var move = (bot ?? new Bot()).PlayTurn(simulation, Player, new Random(1));
        var sent = MoveParams.FromMoveData(move);
        sent.UserId = Player;
        sent.CreateWinMove = simulation.IsGameOverState;
        return sent;
    }

    public Task<(int Status, dynamic Answer)> Send(MoveParams move) =>
        phone.Insist(WebMethod.Post, "hqx/moves", new { game_type = "WordGame", move });

    public static GameSimulation Replay(GameResponse game, HqxId viewer)
    {
        var record = new GameRecord(game.Users!.Select(user => user.Id), viewer)
        {
            Id = game.Id,
            RandomSeed = game.RandomSeed,
        };
        record.Moves.AddRange(game.Moves!);
        return Replay(record);
    }

    public static GameSimulation Replay(IGameModel record)
    {
        TestContent.Backend.LoadWords(record.Language);
        var simulation = GameSimulation.Create(record);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation.IsOutOfSync ? throw new InvalidOperationException("The game is out of sync.") : simulation;
    }
}
