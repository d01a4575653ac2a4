using Lexaloo.Common.Enumerations;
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

    /// <summary>Whether the player gets a feature. Some are switched off, and some lack his language.</summary>
    /// <param name="feature">The experiment and its variable that switches it on, as "lxo3_crosswords.enabled".</param>
    public static bool IsOn(Call call, string feature)
    {
        var point = feature.IndexOf('.');
        var variables = Show(call, feature[..point]).Shown.Variables;
        return variables.GetValueOrDefault(feature[(point + 1)..]) == "true"
            && (
                !variables.TryGetValue("enabled_locales", out var languages)
                || languages.Contains(
                    $"\"{call.Feature<Players>().LanguageOf(call, call.Player).GetEnumStringValue()}\""
                )
            );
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
        var question = call.Question.Read<AssignmentRequest>();
        // Some features aren't there in every language, and who has just begun has told his nowhere else.
        if (question.Attributes?.GetValueOrDefault("request.custom.client_language") is { } language)
            call.AskedLanguage = language;
        var answers = new List<HqxExvoAssignmentData?>();
        foreach (var name in (question.Assignments ?? []).Select(one => one?.Experiment).OfType<string>().Distinct())
        {
            var (experiment, shown) = Show(call, name);
            if (experiment == ShippedExperiment.None && shown is { Variables.Count: 0, Variant: null })
                continue;
            answers.Add(
                new HqxExvoAssignmentData
                {
                    Experiment = name,
                    Variant = shown.Variant ?? experiment.Variant,
                    Variables = shown.Variables,
                }
            );
        }
        return Reply.With(new HqxExvoAssignmentResponse { Data = answers });
    }

    private static (ShippedExperiment Experiment, ExperimentShown Shown) Show(Call call, string name)
    {
        var experiment = call.Options.Content.Experiments.GetValueOrDefault(name) ?? ShippedExperiment.None;
        var shown = new ExperimentShown(name, new(experiment.Variables));
        call.Tell(shown);
        return (experiment, shown);
    }
}
