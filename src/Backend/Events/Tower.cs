using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Level by level a player opens one of four cards. Each holds a prize, but for one that ends the climb. Whoever leaves in
/// time keeps what he has.
/// </summary>
internal sealed class Tower : ChallengeKind, IBackendFeature
{
    private const string EndTask = "tower.end";
    private const int CardsOfLevel = 4;

    /// <summary>In the place of a card's prize.</summary>
    private const string Closed = "-";

    /// <summary>The second pick on the level at which the climb had ended, and the next level.</summary>
    private const int LevelsOfRescue = 2;

    private enum State
    {
        Climbing,
        Bust,
        Over,
    }

    public override ChallengeType Type => ChallengeType.DedidAdozavChallenge;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table climbs (
                    id integer primary key autoincrement,
                    player integer not null references players on delete cascade,
                    event integer not null,
                    began integer not null,
                    is_paid integer not null,
                    state integer not null default 0,
                    level integer not null default 1,
                    protected integer not null default 0,
                    rescues integer not null default 0,
                    prizes text not null default '',
                    cards text not null default '',
                    card integer not null default 0,
                    cards_level integer not null default 0
                );
                create index climbs_by_player on climbs (player, event);
                """,
        ];

    public void Map(Routes routes)
    {
        routes.ChallengeKinds.Add(this);
        routes.Hqx.Post("dedid_adozav/paid_entry", call => Answer(call, Enter));
        routes.Hqx.Post("dedid_adozav/select", call => Answer(call, Select));
        routes.Hqx.Post("dedid_adozav/desperate_buy", call => Answer(call, Rescue));
        routes.Hqx.Post("dedid_adozav/complete", call => Answer(call, Leave));
        routes.Due(EndTask, End);
    }

    public override IEnumerable<ChallengeResponse> Find(
        Call call,
        HqxId player,
        DateTimeOffset since,
        DateTimeOffset until
    ) => EventCalendar.Find(call, Type, since, until).Select(running => ChallengeOf(call, player, running));

    private ChallengeResponse ChallengeOf(Call call, HqxId player, RunningEvent running) =>
        new()
        {
            Id = running.Id,
            Name = "dedid_adozav",
            Type = new(Type),
            StartedAtTimestamp = running.StartUnix,
            EndedAtTimestamp = running.EndUnix,
            Progress = [],
            ChallengeConfigData = "{}",
            DedidAdozavData = Describe(call, player, running),
        };

    private static IReadOnlyList<TowerLevel> Levels(Call call) => call.Options.Content.Rows<TowerLevel>();

    private static TowerRules Rules(Call call) => call.Options.Content.Rows<TowerRules>()[0];

    /// <returns>How the player stands then, or a refusal, which changes nothing.</returns>
    private Reply Answer(Call call, Func<Call, RunningEvent, Climb?, Reply?> act)
    {
        if (EventCalendar.FindNow(call, Type) is not { } running)
            return Reply.Refuse(409);
        if (act(call, running, FindLast(call, call.Player, running.Id)) is { } refusal)
            return refusal;
        var challenge = ChallengeOf(call, call.Player, running);
        call.Feature<Challenges>().TellElsewhere(call, challenge);
        return Reply.With(challenge.DedidAdozavData!);
    }

    /// <summary>One climb runs at a time.</summary>
    private static Reply? Enter(Call call, RunningEvent running, Climb? last)
    {
        var wish = call.Question.Read<Wish>();
        // The climb may have been asked for in an earlier tower.
        if (wish.Tower is { } tower && tower != running.Id)
            return Reply.Refuse(409);
        if (last is { State: not State.Over })
            return null;
        var cost = EntryCost(call, call.Player);
        if (wish.Cost < cost)
            return Reply.Refuse(409);
        var climb = call.Data.Insert(
            $"""
            insert into climbs (player, event, began, is_paid)
            values ({call.Player.Value}, {running.Id}, {call.Unix}, {(cost > 0 ? 1 : 0)})
            """
        );
        call.Later(running.End, EndTask, new { climb });
        return Pay(call, cost, SourceOf(climb));
    }

    /// <summary>A card that was drawn stays drawn, so whoever asks again gets the same answer.</summary>
    private static Reply? Select(Call call, RunningEvent running, Climb? climb)
    {
        var wish = call.Question.Read<Wish>();
        var (level, card) = (wish.Level, Math.Clamp(wish.Card, 0, CardsOfLevel - 1));
        if (climb is null)
            return Reply.Refuse(409);
        if (climb.State != State.Climbing || climb.Level != level)
            return climb.CardsLevel == level ? null : Reply.Refuse(409);

        var levels = Levels(call);
        var rules = levels[level - 1];
        // The card that had ended the climb stays open.
        var opened = climb.CardsLevel == level ? Array.IndexOf(climb.Cards, DedidAdozavRewardWithQuantity.Bust) : -1;
        if (card == opened)
            card = (card + 1) % CardsOfLevel;
        climb = Open(climb, rules, Draw(call, climb, rules, opened), card);
        if (climb.Level > levels.Count)
        {
            climb = PayOut(call, climb);
            Badges.Award(call, climb.Player, Badges.Tower);
        }
        Save(call, climb);
        return null;
    }

    /// <param name="opened">The card that ended the climb on this level before; -1 for none.</param>
    private static string[] Draw(Call call, Climb climb, TowerLevel rules, int opened)
    {
        var cards = new string[CardsOfLevel];
        for (var i = 0; i < CardsOfLevel; i++)
            cards[i] = rules.Cards[call.Chance.Next(rules.Cards.Length)];
        if (opened >= 0)
            cards[opened] = DedidAdozavRewardWithQuantity.Bust;
        if (climb is { Level: > 1, Protected: 0 } && !rules.IsSafe)
            cards[call.Chance.Next(CardsOfLevel)] = DedidAdozavRewardWithQuantity.Bust;
        return cards;
    }

    /// <summary>The climb as it goes on, or ends, with this card.</summary>
    private static Climb Open(Climb climb, TowerLevel rules, string[] cards, int card)
    {
        var opened = climb with { Card = card, CardsLevel = climb.Level };
        return cards[card] == DedidAdozavRewardWithQuantity.Bust
            ? opened with
            {
                State = State.Bust,
                // The others stay closed, since one of them may still be opened.
                Cards = [.. cards.Select((held, place) => place == card ? held : Closed)],
            }
            : opened with
            {
                Level = climb.Level + 1,
                Protected = rules.IsSafe ? climb.Protected : Math.Max(climb.Protected - 1, 0),
                Prizes = [.. climb.Prizes, cards[card]],
                Cards = cards,
            };
    }

    private static Reply? Rescue(Call call, RunningEvent running, Climb? climb)
    {
        if (call.Question.Read<Wish>().Climb is { } asked && asked != climb?.Id)
            return Reply.Refuse(409);
        if (climb is not { State: State.Bust })
            return climb is { State: State.Climbing } ? null : Reply.Refuse(409);
        var cost = RescueCost(call, climb);
        Save(call, climb with { State = State.Climbing, Protected = LevelsOfRescue, Rescues = climb.Rescues + 1 });
        return Pay(call, cost, $"{SourceOf(climb.Id)} rescue {climb.Rescues}");
    }

    private static Reply? Leave(Call call, RunningEvent running, Climb? climb)
    {
        // Who doesn't know yet that he would lose everything is asked first.
        if (climb is { State: State.Bust } && call.Question.Read<Wish>().IsBust == false)
            return Reply.Refuse(409);
        if (climb is { State: not State.Over })
            Finish(call, climb);
        return null;
    }

    /// <summary>Whoever is still in the tower leaves it with his prizes.</summary>
    private static void End(Call call)
    {
        var id = (long)call.Question.ReadObject()["climb"]!;
        if (
            Read(call, id) is { State: not State.Over } climb
            && (EventCalendar.FindById(call, climb.Event) is not { } running || call.IsTimeFor(EndTask, running.End))
        )
            Finish(call, climb, isAway: true);
    }

    private static void Finish(Call call, Climb climb, bool isAway = false)
    {
        // Whoever is on the first floor hasn't opened a card.
        if (climb.Level == 1)
            call.Feature<Wallet>().GiveBack(call, climb.Player, SourceOf(climb.Id));
        Save(
            call,
            climb.State == State.Bust ? climb with { State = State.Over, Prizes = [] } : PayOut(call, climb, isAway)
        );
    }

    /// <param name="isAway">What is counted in seconds waits until the player is there again.</param>
    private static Climb PayOut(Call call, Climb climb, bool isAway = false)
    {
        var wallet = call.Feature<Wallet>();
        foreach (var (place, prize) in climb.Prizes.Index())
        {
            var source = $"{SourceOf(climb.Id)} level {place + 1}";
            if (isAway && LinesOf(call, prize).Exists(Wallet.IsCountedInSeconds))
                wallet.AddClaimable(call, climb.Player, prize, source, new() { ChallengeId = climb.Event });
            else
                wallet.Give(call, climb.Player, prize, source);
        }
        return climb with { State = State.Over };
    }

    private static List<PackageProductResponse> LinesOf(Call call, string package) =>
        call.Feature<Packages>().Find(call, package)!.Package.PackageProducts!;

    private static Reply? Pay(Call call, int cost, string source) =>
        cost == 0 || call.Feature<Wallet>().Take(call, call.Player, Wallet.Coins, cost, source)
            ? null
            : Reply.Refuse(402, "The player has too few coins.");

    private static int EntryCost(Call call, HqxId player)
    {
        var day = GameDay.Of(call.Now).ToUnixTimeSeconds();
        return
            call.Data.Number($"select 1 from climbs where player = {player.Value} and not is_paid and began >= {day}")
                is null
            ? 0
            : Rules(call).EntryCost;
    }

    /// <summary>Everybody is rescued once for nothing.</summary>
    private static int RescueCost(Call call, Climb climb) =>
        call.Data.Number($"select 1 from climbs where player = {climb.Player.Value} and rescues > 0") is null
            ? 0
            : Rules(call).RescueCost * climb.Level;

    private static DedidAdozavUserGoalData Describe(Call call, HqxId player, RunningEvent running)
    {
        var (climb, levels) = (FindLast(call, player, running.Id), Levels(call));
        var isRunning = climb is { State: not State.Over };
        var cost = EntryCost(call, player);
        var tomorrow = GameDay.Of(call.Now).AddDays(1);
        return new()
        {
            CurrentLevel = isRunning ? climb!.Level : 0,
            CurrentRunNumber = climb?.Id ?? 0,
            NumberOfLevels = levels.Count,
            SafeLevels =
            [
                .. levels.Index().Where(static level => level.Item.IsSafe).Select(static level => level.Index + 1),
            ],
            ProtectedLevels = isRunning ? climb!.Protected : 0,
            DesperateBuyProtectedLevels = LevelsOfRescue,
            IsBust = climb?.State == State.Bust,
            DesperateBuyCost = climb?.State == State.Bust ? RescueCost(call, climb) : 0,
            DesperateBuysPurchasedDuringCurrentRun = climb?.Rescues ?? 0,
            PaidEntryCost = cost,
            NextFreePlayAt = cost > 0 && tomorrow < running.End ? tomorrow.ToUnixTimeSeconds() : 0,
            Rewards = Sum(call, climb?.Prizes ?? []),
            GrandPrizePreview = Sum(call, levels[^1].Cards.Take(1)),
            CardsLevel = climb?.CardsLevel ?? 0,
            SelectedCard = climb?.Card ?? 0,
            Celebration = climb is { CardsLevel: > 0 and var last } ? levels[last - 1].Celebration : "",
            Cards = [.. (climb?.Cards ?? []).Select(held => Show(call, held))],
        };
    }

    /// <summary>The grand prize counts as its first product.</summary>
    private static DedidAdozavRewardWithQuantity Show(Call call, string held) =>
        held == Closed ? new()
        : held == DedidAdozavRewardWithQuantity.Bust ? new() { Id = held }
        : Sum(call, [held])[0];

    private static List<DedidAdozavRewardWithQuantity> Sum(Call call, IEnumerable<string> packages) =>
        [
            .. packages
                .SelectMany(package => LinesOf(call, package))
                .GroupBy(static line => line.ProductIdentifier!)
                .Select(static lines => new DedidAdozavRewardWithQuantity
                {
                    Id = lines.Key,
                    Quantity = lines.Sum(static line => line.Quantity),
                }),
        ];

    private static Climb? FindLast(Call call, HqxId player, long running) =>
        call.Data.Number($"select max(id) from climbs where player = {player.Value} and event = {running}") is { } id
            ? Read(call, id)
            : null;

    private static Climb? Read(Call call, long id) =>
        call
            .Data.All(
                $"""
                select player, state, level, protected, rescues, prizes, cards, card, cards_level, event from climbs
                where id = {id}
                """,
                row => new Climb(
                    id,
                    new HqxId(row.GetInt64(0)),
                    (State)row.GetInt32(1),
                    row.GetInt32(2),
                    row.GetInt32(3),
                    row.GetInt32(4),
                    Split(row.GetString(5)),
                    Split(row.GetString(6)),
                    row.GetInt32(7),
                    row.GetInt32(8),
                    row.GetInt32(9)
                )
            )
            .SingleOrDefault();

    private static string SourceOf(long climb) => $"tower {climb}";

    private static string[] Split(string names) => names.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static void Save(Call call, Climb climb) =>
        call.Data.Run(
            $"""
            update climbs set state = {(int)climb.State}, level = {climb.Level}, protected = {climb.Protected},
                rescues = {climb.Rescues}, prizes = {string.Join(' ', climb.Prizes)},
                cards = {string.Join(' ', climb.Cards)}, card = {climb.Card}, cards_level = {climb.CardsLevel}
            where id = {climb.Id}
            """
        );

    /// <param name="Cost">What the player takes the entry for; none if he doesn't say.</param>
    /// <param name="Tower">The event for which he asks; none if he doesn't say.</param>
    /// <param name="Climb">The one that he wants to go on with; none if he doesn't say.</param>
    /// <param name="IsBust">Whether a card has ended it, as far as he knows; none if he doesn't say.</param>
    private sealed record Wish(int? Cost, int Level, int Card, int? Tower, long? Climb, bool? IsBust);

    /// <param name="Protected">On so many levels no card ends the climb.</param>
    /// <param name="Prizes">Packages, one for each level.</param>
    private sealed record Climb(
        long Id,
        HqxId Player,
        State State,
        int Level,
        int Protected,
        int Rescues,
        string[] Prizes,
        string[] Cards,
        int Card,
        int CardsLevel,
        int Event
    );
}
