using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Backend;

/// <summary>Any member can buy his club a while in which it wins more trophies.</summary>
internal sealed class ClubBoosts : IBackendFeature
{
    private const string Experiment = "lxo3_guild_trophy_boost";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table club_boosts (
                    club integer primary key references clubs on delete cascade,
                    expires integer not null,
                    told integer not null
                );
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<ClubShown>(static (call, news) => news.Meta.GuildTrophyBoost = Describe(call, news.Club));
        routes.On<ProductGiven>(
            static (call, given) =>
            {
                if (given.Line.ProductType != CoinProductType.GuildTrophyBoost)
                    return;
                given.IsKept = true;
                Prolong(call, given.Player, DurationOf(call, given.Line.ProductIdentifier!) * given.Line.Quantity);
            }
        );
        routes.On<PackageSold>(
            static (call, sold) =>
            {
                foreach (var line in sold.Package.PackageProducts!)
                    if (line.ProductType == CoinProductType.GuildTrophyBoost)
                        (sold.Answer.ExtraData ??= [])[line.ProductIdentifier!] = new()
                        {
                            Duration = DurationOf(call, line.ProductIdentifier!),
                            Multiplier = MultiplierOf(call),
                            ChatNotifCooldown = Variable(call, "chat_notif_cooldown"),
                        };
            }
        );
    }

    /// <summary>How often each trophy counts now.</summary>
    public static int FactorOf(Call call, GuildId club) =>
        call.Data.Number($"select expires from club_boosts where club = {club.Value}") > call.Unix
            ? MultiplierOf(call)
            : 1;

    /// <summary>From the founding on, since clients only prolong what they know.</summary>
    private static GuildMetaTrophyBoost Describe(Call call, GuildId club) =>
        new()
        {
            ExpirationSeconds = call.Data.Number($"select expires from club_boosts where club = {club.Value}") ?? 0,
            LastNotifiedAtSeconds = call.Data.Number($"select told from club_boosts where club = {club.Value}") ?? 0,
            Multiplier = MultiplierOf(call),
        };

    private static void Prolong(Call call, HqxId player, long seconds)
    {
        // Whoever has just left it keeps his coins.
        if (Clubs.FindOf(call, player) is not { } club)
            throw new BadHttpRequestException("A boost needs a club.");
        call.Data.Run(
            $"""
            insert into club_boosts values ({club.Id.Value}, {call.Unix + seconds}, {call.Unix})
            on conflict do update set expires = max(expires, {call.Unix}) + {seconds}, told = {call.Unix}
            """
        );
        ClubNews.TellMeta(call, club.Id, new GuildMetaData { GuildTrophyBoost = Describe(call, club.Id) });
        ClubNews.Say(call, club.Id, MessageType.GuildBoostPurchase, player, seconds);
    }

    private static int DurationOf(Call call, string product) => Variable(call, $"{product}_duration");

    private static int MultiplierOf(Call call) => Math.Max(1, Variable(call, "trophy_boost_multiplier"));

    private static int Variable(Call call, string name) =>
        call.Options.Content.Experiments.TryGetValue(Experiment, out var experiment)
        && int.TryParse(experiment.Variables.GetValueOrDefault(name), out var value)
            ? value
            : 0;
}
