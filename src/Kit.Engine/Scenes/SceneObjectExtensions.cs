/*
 * Finds or adds components and clears the children of scene objects.
 */
using Lightbox;

namespace Lexaloo.Common.Scenes;

public static class SceneObjectExtensions
{
    public static T GetOrAddComponent<T>(this SceneObject item)
        where T : Component, new() => item.Get<T>() ?? item.Add<T>();

    public static Component GetOrAddComponent(this SceneObject item, Type componentType) =>
        item.Get(componentType) ?? item.Add(componentType);

    /// <summary>Destroys the children, the last one first.</summary>
    public static void DestroyAllChildren(this SceneObject item)
    {
        // The array is filled before the first child goes, so destroying children can't disturb
        // the loop.
        foreach (var child in item.Children.Reverse().ToArray())
            child.Destroy();
    }
}
