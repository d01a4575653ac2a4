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
        foreach (var flag in request.Flags?.OfType<PostFtueFlagJsonData>() ?? [])
            call.Data.Run(
                $"insert or replace into ftue_flags values ({call.Player.Value}, {(int)flag.Type}, {(int)flag.State}, {call.Unix})"
            );
        foreach (var feature in request.FeatureFlags?.OfType<PostFeatureFlagJsonData>() ?? [])
            call.Data.Run(
                $"insert or replace into feature_flags values ({call.Player.Value}, {(int)feature.FeatureName}, {feature.IsUnlocked})"
            );
        return Reply.With(new ProtoPostFtueFlagsGrantResponse());
    }
}
