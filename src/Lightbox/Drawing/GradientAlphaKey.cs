/*
 * Alpha keys are apart from colour keys, so their times can differ.
 */
namespace Lightbox;

public readonly record struct GradientAlphaKey(float Time, float Alpha);
