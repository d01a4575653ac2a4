namespace Lexaloo.Ui;

/// <summary>
/// Marks a static method that shows a screen in the gallery, with data as players may have them. It gets the managers,
/// and is listed by its class and name, as DialogSamples/Error.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SampleAttribute : Attribute;
