using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>
/// Draws every sample as one device shows it in one language, and says what is wrong: errors, texts without enough room,
/// and templates whose view models are in none of the samples.
/// </summary>
internal sealed class SampleTour(CommandLine line, TextWriter output)
{
    private readonly HashSet<Type> _shown = [];
    private bool _hasErrors;

    /// <returns>The exit code: 1 when a sample had an error.</returns>
    public int Run()
    {
        Directory.CreateDirectory(line.Arguments[0]);
        foreach (var address in SampleIndex.All.Keys.Order().Concat(FindScenes()))
            Visit(address);
        if (line.Against is { } before)
            Compare(before, after: line.Arguments[0]);
        foreach (var address in FindUnseen())
            output.WriteLine($"{address}: warning: no sample shows it");
        return _hasErrors ? 1 : 0;
    }

    private void Visit(string address)
    {
        var sample = new SampleStage(line.Device, line.Language);
        var stage = sample.Stage;
        Try(address, () => sample.Show(address));
        _shown.UnionWith(stage.Stage.Roots.SelectMany(ViewModelsIn));
        stage.Picture(Path.Combine(line.Arguments[0], $"{address.Replace('/', '-')}.png"));
        foreach (var text in stage.CutTexts)
            output.WriteLine($"{address}: warning: {text}");
        foreach (var error in stage.TakeErrors())
        {
            _hasErrors = true;
            output.WriteLine($"{address}: error: {error}");
        }
        // What goes wrong at its end is no reason to leave out the others.
        Try(address, sample.Dispose);
    }

    private void Try(string address, Action work)
    {
        try
        {
            work();
        }
        catch (InvalidOperationException error)
        {
            _hasErrors = true;
            output.WriteLine($"{address}: error: {error.Message}");
        }
    }

    private void Compare(string before, string after)
    {
        foreach (var file in Directory.GetFiles(after, "*.png").Order())
        {
            var (name, change) = (Path.GetFileName(file), Path.Combine(after, "changes", Path.GetFileName(file)));
            var former = Path.Combine(before, name);
            if (!File.Exists(former))
                output.WriteLine($"{file}: new");
            else if (Snapshot.SaveChange(former, file, change))
                output.WriteLine($"{change}: changed");
        }
    }

    /// <summary>The gallery's own bring what they show. A dialog can't stand alone.</summary>
    private string[] FindScenes()
    {
        using var stage = new TestStage(line.Device);
        return
        [
            .. from address in Content.List<SceneObject>()
            where
                address.StartsWith("gallery/")
                && Content.Load<SceneObject>(address).WaitInPlace()?.Get<DialogBase>() is null
            select address,
        ];
    }

    private string[] FindUnseen()
    {
        using var stage = new TestStage(line.Device);
        return
        [
            .. from address in Content.List<SceneObject>()
            let model = Content.Load<SceneObject>(address).WaitInPlace()?.Get<ViewModelBase>()
            where model is not null && !_shown.Any(model.GetType().IsAssignableFrom)
            select address,
        ];
    }

    private static IEnumerable<Type> ViewModelsIn(SceneObject item) =>
        item.Below<ViewModelBase>(inactive: true).Select(static model => model.GetType());
}
