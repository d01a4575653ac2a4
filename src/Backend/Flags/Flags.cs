using Google.Protobuf.WellKnownTypes;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>What each player was introduced to, and which features he has unlocked.</summary>
internal sealed class Flags : IBackendFeature
{
    public IReadOnlyList<string> Schema =>
        [
            """
                create table ftue_flags (
                    player integer not null references players on delete cascade,
                    type integer not null,
                    state integer not null,
                    time integer not null,
                    primary key (player, type)
                ) without rowid;
                create table feature_flags (
                    player integer not null references players on delete cascade,
                    feature integer not null,
                    seen integer not null,
                    primary key (player, feature)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("ftue", Show);
        routes.Hqx.Post("ftue/grant", Set);
    }

    private static IReadOnlyList<FlagGift> Gifts(Call call) => call.Options.Content.Rows<FlagGift>();

    private static Reply Show(Call call)
    {
        var answer = new ProtoGetFtueFlagsResponse();
        answer.Flags.AddRange(
            call.Data.All(
                $"select type, state, time from ftue_flags where player = {call.Player.Value}",
                row => new FtueFlagData
                {
                    Type = (FtueFlagType)row.GetInt32(0),
                    State = (FtueFlagState)row.GetInt32(1),
                    CreatedAt = Timestamp.FromDateTimeOffset(DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(2))),
                }
            )
        );
        // Of flags that bring something clients know it before they set them.
        foreach (var type in Gifts(call).Select(static gift => gift.Flag).Distinct())
        {
            if (answer.Flags.FirstOrDefault(flag => flag.Type == type) is not { } known)
                answer.Flags.Add(known = new FtueFlagData { Type = type });
            known.IsGrant = true;
        }
        answer.Features.AddRange(
            call.Data.All(
                $"select feature, seen from feature_flags where player = {call.Player.Value}",
                row => new FeatureFlagData { FeatureName = (FeatureName)row.GetInt32(0), Seen = row.GetBoolean(1) }
            )
        );
        return Reply.With(answer);
    }

    private static Reply Set(Call call)
    {
        var request = call.Question.Read<PostFtueFlagJsonRequest>();
        var answer = new ProtoPostFtueFlagsGrantResponse();
        // Of what there is, each once: others wait meanwhile.
        foreach (var flag in request.Flags?.OfType<PostFtueFlagJsonData>().Distinct() ?? [])
            if (System.Enum.IsDefined(flag.Type))
                Set(call, flag, answer);
        foreach (var feature in request.FeatureFlags?.OfType<PostFeatureFlagJsonData>().Distinct() ?? [])
            if (System.Enum.IsDefined(feature.FeatureName))
                // Nobody loses a feature, in whatever order requests come.
                call.Data.Run(
                    $"""
                    insert into feature_flags values ({call.Player.Value}, {(int)
                        feature.FeatureName}, {feature.IsUnlocked})
                    on conflict do update set seen = max(seen, excluded.seen)
                    """
                );
        return Reply.With(answer);
    }

    private static void Set(Call call, PostFtueFlagJsonData flag, ProtoPostFtueFlagsGrantResponse answer)
    {
        if (Gifts(call).FirstOrDefault(gift => gift.Flag == flag.Type && gift.State == flag.State) is { } gift)
        {
            var (wallet, source) = (call.Feature<Wallet>(), $"flag {gift.Flag} {gift.State}");
            // On another device of the player, which still shows the gift as new.
            if (wallet.HasGiven(call, call.Player, source))
            {
                answer.FailedFlags.Add(
                    new FtueFlagFailData
                    {
                        Type = flag.Type,
                        Code = FtueFlagFailData.Types.ClientAction.DoNotRetry,
                        State = StateOf(call, flag.Type),
                    }
                );
                return;
            }
            foreach (var line in wallet.Give(call, call.Player, gift.Package, source).Products)
                answer.GrantedProducts[line.ProductIdentifier] =
                    (answer.GrantedProducts.GetValueOrDefault(line.ProductIdentifier) ?? 0) + (uint)line.Quantity;
        }
        call.Data.Run(
            $"insert or replace into ftue_flags values ({call.Player.Value}, {(int)flag.Type}, {(int)flag.State}, {call.Unix})"
        );
        call.Tell(new FlagSet(call.Player, flag.Type, flag.State));
    }

    private static FtueFlagState StateOf(Call call, FtueFlagType type) =>
        (FtueFlagState)(
            call.Data.Number($"select state from ftue_flags where player = {call.Player.Value} and type = {(int)type}")
            ?? 0
        );
}
