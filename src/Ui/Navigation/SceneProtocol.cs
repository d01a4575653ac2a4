using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Puts one scene in the place of another. A scene is a template that stands by itself.</summary>
public sealed class SceneProtocol
{
    private Handle<SceneObject> _scene;

    /// <summary>The address of what is shown.</summary>
    public string? Current { get; private set; }

    /// <summary>What is shown stays until the new scene has been loaded, and if it can't be.</summary>
    public async Task LoadSceneAsync(string address)
    {
        var scene = Content.Load<SceneObject>(address);
        var template = await scene.Task;
        Stage.Current.OpenScene(template!);
        _scene.Release();
        (_scene, Current) = (scene, address);
    }
}
