/*
 * Turns saved files into reloads of the templates that use them. Watchers call from other threads,
 * so they only note what was saved and set a timer; when it runs out, Reload is posted to the
 * stage's context and takes over the notes. The set of addresses serves as the lock for itself and
 * for the flag of new looks.
 */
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
    private bool _hasNewLooks;
    private readonly Timer _timer;

    /// <param name="folders">Those of the content.</param>
    public TemplateWatch(Stage stage, IReadOnlyList<string> folders)
    {
        _stage = stage;
        _templates = stage.Content.Providers.OfType<TemplateStore>().First();
        // Has no due time yet, so it waits for the first note. It has to exist before the
        // watchers, whose handlers set it.
        _timer = new Timer(_ => stage.Context.Post(static watch => ((TemplateWatch)watch!).Reload(), this));
        foreach (var folder in folders)
        {
            Watch(folder, "looks.xml", _ => NoteLooks());
            var views = Path.Combine(folder, "views");
            Watch(views, "*.xml", file => Note(views, file));
        }
    }

    public void Dispose()
    {
        foreach (var watcher in _watchers)
            watcher.Dispose();
        _timer.Dispose();
    }

    private void Watch(string folder, string files, Action<string> note)
    {
        if (!Directory.Exists(folder))
            return;
        var watcher = new FileSystemWatcher(folder, files) { IncludeSubdirectories = files.Contains('*') };
        watcher.Changed += (_, e) => note(e.FullPath);
        watcher.Created += (_, e) => note(e.FullPath);
        watcher.Renamed += (_, e) => note(e.FullPath);
        watcher.EnableRaisingEvents = true;
        _watchers.Add(watcher);
    }

    // Called on any thread.
    private void Note(string folder, string file)
    {
        // The file menu/Start.xml below the folder becomes "menu/Start", with forward slashes on
        // Windows too.
        var address = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
        lock (_saved)
            _saved.Add(address);
        // Each event starts the pause anew: with events at 0 and 30 ms, the timer fires at 80.
        _timer.Change(Pause, Timeout.InfiniteTimeSpan);
    }

    private void NoteLooks()
    {
        lock (_saved)
            _hasNewLooks = true;
        _timer.Change(Pause, Timeout.InfiniteTimeSpan);
    }

    private async void Reload()
    {
        string[] saved;
        bool hasNewLooks;
        // Notes that come during the reloads below go into the emptied set and set the timer
        // again.
        lock (_saved)
        {
            (saved, hasNewLooks) = ([.. _saved], _hasNewLooks);
            _saved.Clear();
            _hasNewLooks = false;
        }
        if (hasNewLooks)
        {
            // Looks are applied to a source as it is read, so all templates are built again; that
            // covers the saved ones too.
            Looks.Forget();
            await _templates.Reload(null, _stage);
            return;
        }
        foreach (var address in saved)
            await _templates.Reload(address, _stage);
    }
}
