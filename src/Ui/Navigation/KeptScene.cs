using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Stays in sight until the next scene is ready behind it.</summary>
internal sealed class KeptScene : IDisposable
{
    private readonly SceneObject _scene;
    private readonly Handle<SceneObject> _template;

    public KeptScene(SceneObject scene, Handle<SceneObject> template)
    {
        (_scene, _template) = (scene, template);
        scene.KeepAcrossScenes = true;
        foreach (var camera in scene.Below<Camera>())
            camera.Depth = DialogStack.AboveScreensCameraDepth;
    }

    public void Dispose()
    {
        _scene.OrNull()?.Destroy();
        _template.Release();
    }
}
