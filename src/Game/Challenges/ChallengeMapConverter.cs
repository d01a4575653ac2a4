/*
 * Writes the challenges without their keys, and on reading takes each key from the challenge's Id.
 * The order of reading matters: the type picks the class of the challenge, and the challenge then
 * picks the class of its goals.
 */
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>Stores challenges as a list, and reads each as the class that its type needs.</summary>
internal sealed class ChallengeMapConverter : JsonConverter<ChallengeMap>
{
    public override void WriteJson(JsonWriter writer, ChallengeMap? map, JsonSerializer serializer) =>
        serializer.Serialize(writer, map?.Values.ToList());

    public override ChallengeMap ReadJson(
        JsonReader reader,
        Type objectType,
        ChallengeMap? existingValue,
        bool hasExistingValue,
        JsonSerializer serializer
    )
    {
        // A map that is already there is emptied and filled again, so it stays the same object.
        var map = existingValue ?? [];
        map.Clear();
        foreach (var stored in JArray.Load(reader).OfType<JObject>())
        {
            var type = stored[nameof(ChallengeModel.Type)]?.ToObject<ChallengeType>(serializer) ?? default;
            var goals = stored[nameof(ChallengeModel.Progress)] as JArray;
            // Left in, Populate would make the goals itself, as plain ChallengeGoalModel.
            stored.Remove(nameof(ChallengeModel.Progress));
            var challenge = ChallengeModels.Make(type);
            Fill(challenge, stored, serializer);
            // Stays null when no list was stored.
            challenge.Progress = goals
                ?.OfType<JObject>()
                .Select(goal => Fill(challenge.GetChallengeGoalModel(), goal, serializer))
                .ToList();
            map[challenge.Id] = challenge;
        }
        return map;
    }

    private static T Fill<T>(T model, JObject stored, JsonSerializer serializer)
        where T : class
    {
        using var reader = stored.CreateReader();
        serializer.Populate(reader, model);
        return model;
    }
}
