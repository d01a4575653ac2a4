namespace Lightbox;

/// <summary>Marks what stands for a template whose project isn't there. Whoever asks it for a component gets none.</summary>
internal sealed class EmptyTemplate : Component;
