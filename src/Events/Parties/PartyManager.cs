/*
 * Joins a match through PartyService and keeps Party, State and GameData in step with the back
 * end. News comes in three ways: polls started from Update, hublet messages, and the answers to
 * the player's own moves; each goes through TakeOver, which drops what is old or about another
 * match. TakeOver also has FetchBoard load the player's board once its game id is known. Since
 * every request is awaited, the code checks afterwards that the player or match is still the same.
 * Forget resets it all, before a join, after leaving and on logout.
 */
using Lexaloo.Common.Time;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Events;

/// <summary>Takes the player into a match of teams, and keeps what is known of it up to date until it is over.</summary>
public sealed class PartyManager
    : InjectableBase,
        ITickedManager,
        IEventSubscriber<PartyHubletEvent>,
        IEventSubscriber<PartySendMove>
{
    private const int DefaultSpeedupPointsRemaining = 50;

    private readonly LoginManager _login;
    private readonly ExvoManager _experiments;
    private readonly PartyService _service;
    private long _nextPollTimestamp;
    /// <summary>
    /// Set as soon as the board is asked for, not when it arrives, so that the next news of the
    /// same game doesn't ask again.
    /// </summary>
    private long? _gameId;
    private readonly Observable<bool> _isPolling = new(false);

    public PartyManager(LoginManager login, ExvoManager experiments, PartyService service)
    {
        (_login, _experiments, _service) = (login, experiments, service);
        Init(login, experiments);
    }

    /// <summary>The last one that the player has joined and not left.</summary>
    public PartyResponse? Party { get; private set; }

    /// <summary>Also cancelled when the player can't go on in it.</summary>
    public Observable<PartyState> State { get; } = new(PartyState.Invalid);

    /// <summary>The game on the player's own board, as the back end has written it.</summary>
    public Observable<string?> GameData { get; } = new(null);

    private HqxId Player => _login.HqxId;

    /// <returns>None when it didn't work.</returns>
    public async Task<PartyResponse?> JoinParty(PartyGameboardCreateType type)
    {
        // The old match is gone even if the new one can't be joined.
        Forget();
        var player = Player;
        // Just LightningRound takes its team size from the experiment; the other kinds are one
        // against one.
        var teamSize = type == PartyGameboardCreateType.LightningRound ? Variable("team_size", 0) : 1;
        var answer = await _service.JoinAvailableParty(teamSize, PartyUtils.GetCreateTypeForPartyType(type));
        // An answer for somebody who has logged out or changed accounts meanwhile is thrown away.
        if (answer is not { IsSuccessful: true, ResponseValue: { } party } || player != Player)
            return null;
        // Clears what another join may have set during the wait, so that TakeOver doesn't refuse
        // this match for its different id.
        Forget();
        SessionEvents.Add<PartyHubletEvent>(this);
        SessionEvents.Add<PartySendMove>(this);
        TakeOver(party);
        return party;
    }

    public async Task LeaveParty()
    {
        // The id is compared again after the wait, so that a match joined meanwhile isn't
        // forgotten. If the request fails, the match is kept.
        if (Party is { Id: var id } && (await _service.LeaveParty(id)).IsSuccessful && Party?.Id == id)
            Forget();
    }

    public void Update()
    {
        // One poll at a time, and none once the match is cancelled or complete.
        if (
            !_isPolling.Value
            && Party is { } party
            && State.Value is PartyState.SearchingForPlayers or PartyState.InProgress
            && TimeUtils.ServerUnix() >= _nextPollTimestamp
        )
            Poll(party.Id).DoNotAwait(Log<PartyManager>.Instance);
    }

    /// <summary>
    /// The player counts as a member even while the participants aren't known; without a match
    /// nobody does.
    /// </summary>
    public bool IsTeamMember(HqxId user) =>
        Party is { } party && (user == Player || party.GetPlayersTeamId(user) == party.GetPlayersTeamId(Player));

    /// <summary>What somebody was the best of his team in. None before the match is over.</summary>
    public IReadOnlyList<PartyMedal>? GetMedalsForUser(HqxId user)
    {
        if (Party?.Results?.GetValueOrDefault(Party.GetPlayersTeamId(user))?.Members is not { Count: > 0 } team)
            return null;
        (PartyMedal Medal, Func<PartyStatsResponse, int> Value)[] medals =
        [
            (PartyMedal.HighestTotalScore, static stats => stats.Points),
            (PartyMedal.MostWordsPlayed, static stats => stats.Words),
            (PartyMedal.TopScoringWord, static stats => stats.TopScore),
        ];
        // One user can get several medals, or an empty list. On a tie MaxBy takes the first in the
        // list, so a medal goes to one member only.
        return [.. medals.Where(medal => team.MaxBy(medal.Value)!.Id == user).Select(static medal => medal.Medal)];
    }

    public void OnEvent(PartyHubletEvent eventData)
    {
        // A timeout message is passed over, even if it carries a match.
        if (eventData.Message is { Data.Party: { } party } news && news.MessageType != PartyMessageType.PartyTimeout)
            TakeOver(party);
    }

    public void OnEvent(PartySendMove eventData) => SendMove(eventData.MoveData).DoNotAwait(Log<PartyManager>.Instance);

    protected override void DoLogout() => Forget();

    private void TakeOver(PartyResponse told)
    {
        // With no match held, any id is accepted. Equal scores aren't stale, so a change of state
        // alone still gets through.
        if (Party is { } held && held.Id != told.Id || PartyUtils.IsPartyDataStale(Party, told, Player))
            return;
        // Set before State, so that whoever reacts to the state already finds the new match here.
        Party = told;
        State.Value = told.CurrentState.Value;
        _nextPollTimestamp = TimeUtils.ServerUnix() + PollingSeconds(told);
        if (State.Value is PartyState.Cancelled or PartyState.Complete)
            SessionEvents.End();
        var own = told.Participants?.SelectMany(static team => team.Members ?? []).FirstOrDefault(IsPlayer)?.GameId;
        // The id is missing until the game begins, so the board is fetched with the first news
        // that has it.
        if (own is { } game && game != _gameId)
            FetchBoard(game).DoNotAwait(Log<PartyManager>.Instance);
    }

    private bool IsPlayer(PartyParticipantResponse member) => member.Id == Player;

    private async Task Poll(long party)
    {
        using var poll = _isPolling.Begin();
        var answer = await _service.GetPartyData(party);
        // The match was left or replaced during the wait, and its answer must not touch the new
        // one's timer.
        if (Party is not { } held || held.Id != party)
            return;
        // Also after a failure, and an answer that came too late.
        _nextPollTimestamp = TimeUtils.ServerUnix() + PollingSeconds(held);
        if (answer is { IsSuccessful: true, ResponseValue: { } told })
            TakeOver(told);
    }

    private async Task FetchBoard(long game)
    {
        _gameId = game;
        var answer = await _service.GetGameboardData(game);
        if (_gameId != game)
            return;
        // One id was asked for, so the first text is the board. An empty list counts as a failure,
        // as the player can't play without a board.
        if (answer is { IsSuccessful: true, ResponseValue: [var data, ..] })
            GameData.Value = data;
        else
            Cancel();
    }

    private async Task SendMove(MoveData move)
    {
        var party = Party?.Id;
        var answer = await _service.SendMove(move);
        if (party != Party?.Id)
            return;
        if (answer is { IsSuccessful: true, ResponseValue.Party: { } told })
            TakeOver(told);
        else
            Cancel();
    }

    /// <summary>
    /// Keeps Party, so its data can still be read; the changed State stops the polling and tells
    /// PartyUIManager.
    /// </summary>
    private void Cancel()
    {
        SessionEvents.End();
        State.Value = PartyState.Cancelled;
    }

    private void Forget()
    {
        SessionEvents.End();
        (Party, _gameId, _nextPollTimestamp) = (null, null, 0);
        GameData.Value = null;
        State.Value = PartyState.Invalid;
    }

    /// <summary>At least one, else each frame would ask.</summary>
    private int PollingSeconds(PartyResponse party)
    {
        // Duels have variables of their own, such as ingame_polling_frequency_duels.
        var suffix = party.IsDuel() ? "_duels" : "";
        var buffer = Variable($"ingame_polling_speedup_points_remaining{suffix}", DefaultSpeedupPointsRemaining);
        var kind =
            party.CurrentState == PartyState.SearchingForPlayers ? "lobby_polling"
            : party.IsGameAlmostComplete(buffer, Player) ? "ingame_polling_speedup"
            : "ingame_polling";
        // A variable that is missing gives 0, which becomes 1 second.
        return Math.Max(1, Variable($"{kind}_frequency{suffix}", 0));
    }

    private int Variable(string name, int missing) =>
        _experiments.GetOptimization(ExvoOptimizations.Tvt)?.GetOrDefaultVariable(name, missing) ?? missing;
}
