using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Events;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Tests;

/// <summary>A match of teams, followed by asking for it from time to time.</summary>
public sealed class PartyTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddAllBelowFeatures().AddParties());
    private readonly HqxId _player;

    public PartyTest()
    {
        _ = Parties;
        _player = _app.Play();
        _app.Answers.Answer("post_parties_any", Match("searching", 0, 0, board: null));
        _app.Answers.Answer("get_games_show_multiple_coop", """["the board"]""");
    }

    private PartyManager Parties => _app.Get<PartyManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_match_is_followed_until_it_is_over()
    {
        _app.Answers.Answer(
            "get_parties_by_id",
            Match("in_progress", 12, 30, board: 5),
            // Looked at earlier than what came before it.
            Match("in_progress", 12, 20, board: 5),
            Match("complete", 80, 30, board: 5)
        );
        Assert.NotNull(_app.Wait(Parties.JoinParty(PartyGameboardCreateType.LightningRound)));
        Assert.Equal((PartyState.SearchingForPlayers, null), (Parties.State.Value, Parties.GameData.Value));

        var seen = new List<(PartyState, long)>();
        while (Parties.State.Value != PartyState.Complete)
        {
            _app.Run(1);
            if (Parties.Party is { } party && seen.LastOrDefault() is var last)
                if (last != (Parties.State.Value, party.GetOpposingTeamScore(_player)))
                    seen.Add((Parties.State.Value, party.GetOpposingTeamScore(_player)));
        }
        Assert.Equal(
            [(PartyState.SearchingForPlayers, 0), (PartyState.InProgress, 30), (PartyState.Complete, 30)],
            seen
        );
        Assert.Equal("the board", Parties.GameData.Value);

        var asked = _app.Answers.Asked.Count;
        _app.Run(60);
        Assert.Equal(asked, _app.Answers.Asked.Count);
    }

    /// <summary>The others have gone on without him.</summary>
    [Fact]
    public void Whose_word_gets_lost_is_out()
    {
        _app.Answers.Answer("get_parties_by_id", Match("in_progress", 0, 0, board: 5));
        _app.Answers.Answer("post_moves", static _ => (0, ""));
        _app.Wait(Parties.JoinParty(PartyGameboardCreateType.LightningRound));
        _app.Run(30);
        Assert.Equal(PartyState.InProgress, Parties.State.Value);
        GameEventBus.Instance.Dispatch(new PartySendMove(new MoveData()));
        _app.Until(() => Parties.State.Value == PartyState.Cancelled);
    }

    private string Match(string state, int ours, int theirs, long? board) =>
        $$"""
            {
              "id": 3, "current_state": "{{state}}", "max_per_team": 2, "team_scores": { "1": {{ours}}, "2": {{theirs}} },
              "participants": [
                { "id": 1, "members": [{ "id": {{_player.Value}}, "game_id": {{board?.ToString() ?? "null"}} }] },
                { "id": 2, "members": [{ "id": 900 }] }
              ]
            }
            """;
}
