using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Puts one scene in the place of another. A scene is a template that stands by itself.</summary>
public sealed class SceneProtocol
{
    private Handle<SceneObject> _scene;
    private SceneObject? _shown;

    /// <summary>The address of what is shown.</summary>
    public string? Current { get; private set; }

    /// <summary>What is shown stays until the new scene has been loaded, and if it can't be.</summary>
    public async Task LoadSceneAsync(string address)
    {
        var scene = Content.Load<SceneObject>(address);
        var template = await scene.Task;
        _shown = Stage.Current.OpenScene(template!);
        _scene.Release();
        (_scene, Current) = (scene, address);
    }

    /// <summary>What is shown lies over the scenes that follow, below all dialogs, until the result is disposed of.</summary>
    public IDisposable? Keep() => _shown.OrNull() is { } shown ? new KeptScene(shown, _scene.Share()) : null;
}
