namespace Brisko.Core.Platform;

public readonly record struct Size(float Width, float Height);
