using Lightbox.Templates;

namespace Lightbox;

/// <summary>Lets a stage follow the templates as they are saved, for whoever writes them.</summary>
public sealed class TemplateWatch : IDisposable
{
    // Editors write a file in several goes.
    private static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(50);

    private readonly Stage _stage;
    private readonly TemplateStore _templates;
    private readonly List<FileSystemWatcher> _watchers = [];
    private readonly HashSet<string> _saved = [];
    private readonly Timer _timer;

    /// <param name="folders">Those of the content.</param>
    public TemplateWatch(Stage stage, IReadOnlyList<string> folders)
    {
        _stage = stage;
        _templates = stage.Content.Providers.OfType<TemplateStore>().First();
        _timer = new Timer(_ => stage.Context.Post(static watch => ((TemplateWatch)watch!).Reload(), this));
        foreach (var folder in folders.Select(static folder => Path.Combine(folder, "views")).Where(Directory.Exists))
        {
            var watcher = new FileSystemWatcher(folder, "*.xml") { IncludeSubdirectories = true };
            watcher.Changed += (_, e) => Note(folder, e.FullPath);
            watcher.Created += (_, e) => Note(folder, e.FullPath);
            watcher.Renamed += (_, e) => Note(folder, e.FullPath);
            watcher.EnableRaisingEvents = true;
            _watchers.Add(watcher);
        }
    }

    public void Dispose()
    {
        foreach (var watcher in _watchers)
            watcher.Dispose();
        _timer.Dispose();
    }

    // Called on any thread.
    private void Note(string folder, string file)
    {
        var address = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        lock (_saved)
            _saved.Add(address);
        _timer.Change(Pause, Timeout.InfiniteTimeSpan);
    }

    private async void Reload()
    {
        string[] saved;
        lock (_saved)
        {
            saved = [.. _saved];
            _saved.Clear();
        }
        foreach (var address in saved)
            await _templates.Reload(address, _stage);
    }
}
