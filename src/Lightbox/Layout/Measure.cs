namespace Lightbox;

/// <summary>How long something wants to be along one axis. What is left out is not its business.</summary>
/// <param name="Flexible">Its share of the room that is left when all have their preferred size.</param>
public readonly record struct Measure(float? Min = null, float? Preferred = null, float? Flexible = null);
