/*
 * Loading ends in Ready or Failed; Hand and Leave restore Idle.
 */
namespace Brisko.Ads.Engine;

public enum LoadStates
{
    Idle,
    Loading,
    Ready,
    Failed,
}
