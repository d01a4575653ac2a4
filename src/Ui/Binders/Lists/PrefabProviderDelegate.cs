using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A view model's way to choose the template for each entry of a list.</summary>
public delegate SceneObject? PrefabProviderDelegate(object item);
