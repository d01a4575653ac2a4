using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What tunes the clients: settings, and experiments as everybody gets them.</summary>
internal sealed class Settings : IBackendFeature
{
    private JObject? _document;

    public void Map(Routes routes)
    {
        routes.Hqx.Get("jumps/config", call => Reply.With(DocumentFor(call)), open: true);
        routes.Hqx.Get("jumps/manifest_hash", call => Reply.With(HashesFor(call)), open: true);
        routes.Hqx.Post("assignments", Assign, open: true);
        routes.Plain.Post("optimize/v3/assignments", Assign, open: true);
    }

    private JObject DocumentFor(Call call)
    {
        _document ??= SettingsDocument.Of(call.Options.Content.Settings);
        var document = (JObject)_document.DeepClone();
        document.Merge(JObject.FromObject(HashesFor(call)));
        call.Tell(new SettingsShown(document));
        return document;
    }

    private static ManifestHashesCollection HashesFor(Call call) => call.Feature<ContentFiles>().Hashes(call);

    /// <summary>An experiment that neither the game nor a feature of the back end has is left out.</summary>
    private static Reply Assign(Call call)
    {
        var asked = call.Question.Read<AssignmentRequest>().Assignments ?? [];
        var answers = new List<HqxExvoAssignmentData?>();
        foreach (var name in asked.Select(one => one?.Experiment).OfType<string>().Distinct())
        {
            var experiment = call.Options.Content.Experiments.GetValueOrDefault(name) ?? ShippedExperiment.None;
            var variables = new Dictionary<string, string>(experiment.Variables);
            var shown = new ExperimentShown(name, variables);
            call.Tell(shown);
            if (experiment == ShippedExperiment.None && variables.Count == 0 && shown.Variant is null)
                continue;
            answers.Add(
                new HqxExvoAssignmentData
                {
                    Experiment = name,
                    Variant = shown.Variant ?? experiment.Variant,
                    Variables = variables,
                }
            );
        }
        return Reply.With(new HqxExvoAssignmentResponse { Data = answers });
    }
}
